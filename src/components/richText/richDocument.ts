import type { RichText } from '#/api/records/document';
import { settings } from '#/config/settings';
import { script as fit } from './frame/fit';
import { script as insert } from './frame/insert';
import { script as report } from './frame/report';
import { attribute, richHtml } from './richHtml';

/** `fit` comes last, so that a fault there hides no text. */
const scripts = insert + report + fit;

/**
 * A rich text as a document that runs no script but the app's own and loads only what it displays.
 */
export function richDocument(nodes: RichText) {
  const nonce = Math.random().toString(36).slice(2);
  const policy = [
    "default-src 'none'",
    `script-src 'nonce-${nonce}'`,
    "style-src 'unsafe-inline'",
    'img-src http: https: data:',
    'media-src http: https:',
    "base-uri 'none'",
    "form-action 'none'",
    // Phones load no picture without encryption.
    ...(settings.isStandIn ? [] : ['upgrade-insecure-requests']),
  ].join(';');
  return `<!DOCTYPE html>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${policy}">
<meta name="referrer" content="no-referrer">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=0">
<style>
html, body { margin: 0 !important; padding: 0; height: auto !important; min-height: 0 !important; }
body { font-family: system-ui, -apple-system, Roboto, sans-serif; overflow-wrap: break-word; }
/* The margins of the first and the last paragraph belong to the height, and so do boxes with a position. */
body { position: relative; display: flow-root; overflow: hidden; }
/* Boxes fit with their padding and margins. */
body * { max-width: -webkit-fill-available; }
img, video, svg, table { max-width: 100%; }
/* Stacked pictures have no gaps. */
img:not([height]):not([align]):not([style*=height]) { vertical-align: bottom; }
figure { margin: 1em 0; }
pre { white-space: pre-wrap; }
/* What can't get narrower scrolls sideways. */
[data-wide] { overflow-x: auto; max-width: 100%; }
table[data-wide] { display: block; }
/* Pictures side by side do get narrower. */
[data-wide] > img { min-width: 0; }
</style>
<body ${attribute(['data-text', richHtml(nodes)])}>
<script nonce="${nonce}">${scripts}</script>`;
}
