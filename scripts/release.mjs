// Native builds of releases run this before they bundle the app's code.
import './releaseSettings.mjs';
import './releaseTexts.mjs';
