import type { Area } from "react-easy-crop";

const pictureSize = 512;

/** A frame over a turned picture, in the pixels of the turned picture. Its middle unless somebody chose another part. */
export type PictureFrame = { area?: Area; rotation: number };

/** What lies in the frame, as the data URL that profile pictures are stored as. */
export async function drawPicture(
  address: string,
  { area: chosen, rotation }: PictureFrame,
): Promise<string> {
  const image = await loadImage(address);
  const canvas = document.createElement("canvas");
  canvas.width = pictureSize;
  canvas.height = pictureSize;
  const pen = canvas.getContext("2d")!;
  pen.imageSmoothingQuality = "high";

  const isSideways = rotation % 180 !== 0;
  const width = isSideways ? image.naturalHeight : image.naturalWidth;
  const height = isSideways ? image.naturalWidth : image.naturalHeight;
  const area = chosen ?? middleOf(width, height);
  pen.scale(pictureSize / area.width, pictureSize / area.height);
  pen.translate(width / 2 - area.x, height / 2 - area.y);
  pen.rotate((rotation * Math.PI) / 180);
  pen.drawImage(image, -image.naturalWidth / 2, -image.naturalHeight / 2);
  return canvas.toDataURL("image/png");
}

function middleOf(width: number, height: number): Area {
  const side = Math.min(width, height);
  return { x: (width - side) / 2, y: (height - side) / 2, width: side, height: side };
}

/** Fails for a file that is no picture. */
export async function loadImage(address: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.src = address;
  await image.decode();
  return image;
}
