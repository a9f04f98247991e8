/** What the server learns of this installation when it registers for push. */
export interface DeviceDescriptor {
  deviceType: string;
  deviceId: string;
  appVersion: string;
  brand: string;
  platformOsVersion: string;
  platformOsFamily: string;
  browser: string;
  browserVersion?: string;
  browserLayout?: string;
  deviceToken: string;
  recordId: string;
}
