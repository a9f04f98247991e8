/** What is known about a file that was saved on the device. */
export interface LocalFileRecord {
  /** Its name in the folder for downloads. */
  file: string;
  url: string;
  contentType?: string;
  /** The last part of the address, as it stands there. */
  name: string;
  status: "downloading" | "progress" | "complete" | "error";
  size?: number | null;
  created: string;
  /** Who saved it. Others who sign in on the device don't get to see it. */
  owner?: string;
  bytesReceived?: number;
  totalBytesToReceive?: number;
}
