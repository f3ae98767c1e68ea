/** A browser draws text, pictures and scroll bars as the phones do after their defaults are set. */
export function setRenderingDefaults() {}
