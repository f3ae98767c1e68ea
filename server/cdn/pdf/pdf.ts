/** The agreement of this name, such as "CN-privacy". */
export async function agreementPdf(_name: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
  return undefined;
}
