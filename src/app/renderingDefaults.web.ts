/**
 * Does nothing: browsers already render text, pictures and scroll bars as phones do with these
 * defaults.
 */
export function setRenderingDefaults() {}
