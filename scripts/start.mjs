import { build, prepare, startServer } from './project.mjs';

prepare();
build();
startServer();
