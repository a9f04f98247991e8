/*
 * Asks for permission, then reads the devices into state, and again at each change until the
 * component unmounts.
 */
import { useEffect, useState } from "react";
import { primeMedia } from "../service/primeMedia";

/** Cameras, microphones and loudspeakers, as they are plugged in and out. */
export function useMediaDeviceList(): readonly MediaDeviceInfo[] {
  const [devices, setDevices] = useState<readonly MediaDeviceInfo[]>([]);
  useEffect(() => {
    // A read may finish after unmounting; its result is then dropped.
    let isShown = true;
    const { mediaDevices } = navigator;
    const read = async () => {
      const list = await mediaDevices.enumerateDevices();
      if (isShown) setDevices(list);
    };
    void primeMedia()
      .then(read)
      .catch(() => {});
    const refresh = () => void read();
    // Some pages have no mediaDevices, outside a secure context for instance; the list then stays
    // empty.
    mediaDevices?.addEventListener("devicechange", refresh);
    return () => {
      isShown = false;
      mediaDevices?.removeEventListener("devicechange", refresh);
    };
  }, []);
  return devices;
}
