// What it adds to the platform, such as the loading of scripts, is there before anything of the app runs.
import 'expo';
import './src/app/start';
