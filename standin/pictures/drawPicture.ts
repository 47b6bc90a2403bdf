export async function drawPicture(_kind: string, _name: string): Promise<Buffer | undefined> {
  return undefined;
}
