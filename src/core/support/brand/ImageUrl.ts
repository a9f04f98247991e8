import { settings } from "../platform/settings";

export const ImageUrl = {
  /**
   * The address of the picture in that width. Each retry asks for 5 px less, since only a new address makes the
   * image service, and the browser, try again.
   */
  getUrl(url: string, width: number, retry = 0): string {
    const { IMAGE_CDN, IMAGE_CDN_NAME } = settings;
    // The service can't reach what lies on the device.
    if (!IMAGE_CDN || url.startsWith("blob:") || url.includes(IMAGE_CDN_NAME || IMAGE_CDN)) return url;
    return `${IMAGE_CDN}/w_${width - 5 * Math.min(retry, 20)},c_fit/${url}`;
  },
};
