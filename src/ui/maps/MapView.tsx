import { type ReactNode, useEffect, useRef, useState } from "react";
import { DomUtils } from "../../core/support/platform/DomUtils";

type Place = { lat: number; lng: number };

type MapLibrary = {
  Map: new (element: HTMLElement, options: object) => object;
  Marker: new (options: { position: Place; map: object }) => object;
};

const mapLibrary = () => (window as { google?: { maps?: MapLibrary } }).google?.maps;

type MapViewProps = {
  /** Address of the map library's script. */
  api: string;
  place: Place;
  zoom: number;
  options?: object;
  /** Shown until the library is there. */
  loading?: ReactNode;
  /** Shown when it can't be had. */
  failed?: ReactNode;
};

/** A map with one marker. Its library loads with the first map. */
export default function MapView({ api, place, zoom, options, loading, failed }: MapViewProps) {
  const box = useRef<HTMLDivElement>(null);
  const [state, setState] = useState<"loading" | "ready" | "failed">(mapLibrary() ? "ready" : "loading");

  useEffect(() => {
    if (mapLibrary()) return;
    let isShown = true;
    const load = async () => {
      // A script that another map asked for is given up after three seconds, though it may still come.
      for (let tries = 0; tries < 10 && !mapLibrary(); tries++) await DomUtils.loadScript(api);
    };
    const settle = () => isShown && setState(mapLibrary() ? "ready" : "failed");
    load().then(settle, settle);
    return () => {
      isShown = false;
    };
  }, [api]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: zoom and options hold for the start
  useEffect(() => {
    const library = mapLibrary();
    if (state !== "ready" || !library || !box.current) return;
    const position = { lat: place.lat, lng: place.lng };
    const map = new library.Map(box.current, { center: position, zoom, ...options });
    new library.Marker({ position, map });
  }, [state, place.lat, place.lng]);

  if (state === "failed") return failed;
  return state === "loading" ? loading : <div ref={box} style={{ width: "100%", height: "100%" }} />;
}
