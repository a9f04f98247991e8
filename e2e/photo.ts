import type { Page } from "@playwright/test";

const pixel = Buffer.from(
  "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==",
  "base64",
);

/** A picture as people choose it from their device. */
export const photo = (name: string) => ({ name, mimeType: "image/png", buffer: pixel });

/** A photo as large as a phone's camera takes it. */
export async function cameraPhoto(page: Page, name: string) {
  const address = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement("canvas"), { width: 3024, height: 4032 });
    canvas.getContext("2d")!.fillRect(0, 0, 3024, 2000);
    return canvas.toDataURL("image/jpeg");
  });
  return { name, mimeType: "image/jpeg", buffer: Buffer.from(address.split(",")[1]!, "base64") };
}
