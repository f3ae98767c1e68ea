import { build, prepare, start } from './project.mjs';

prepare();
build();
start('npx', ['tsx', 'server/main.ts']);
