import { Link } from "@mui/material";
import { useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { Platform } from "../../core/support/platform/Platform";
import { settings } from "../../core/support/platform/settings";
import { useLatest } from "../../core/support/state/useLatest";
import LoadingSpinner from "../loading/LoadingSpinner";
import { GeocodeService } from "./GeocodeService";
import { MapTheme } from "./MapTheme";
import MapView from "./MapView";

type LocationMapProps = {
  /** An address, or with the type "object" a record of one. */
  location?: string | { value?: string | null; label?: string | null } | null;
  type?: string;
  /** "original" shows the address as given, as plain text. */
  title?: string;
  /** "retro" or "silver". */
  theme?: string;
  zoom?: number;
  height?: number;
};

/** An address that leads to the device's navigation, and a small map of the place. */
export default function LocationMap({ location, type, title, theme, zoom = 15, height }: LocationMapProps) {
  const record = type === "object" && typeof location === "object" ? location : undefined;
  const given = record ? record?.value : (location as string | null | undefined);
  // The address is looked up once: each look-up is paid for.
  const [address] = useState(given);
  const isSought = Boolean(address && settings.MAPS_KEY);
  const found = useLatest(
    () => (isSought ? new GeocodeService().getLocation(address!) : null),
    [isSought, address],
  );
  const place = isSought && !found.error ? found.data : null;

  const text = place?.formatted ?? address;
  const line =
    title === "original" ? (
      <div>{address}</div>
    ) : (
      <div>
        {record?.value && record.label && <div>{record.label}</div>}
        {text && (
          <Link
            component="button"
            type="button"
            sx={{ textAlign: "start", font: "inherit" }}
            onClick={() => place && NativeBridge.navigateTo(place.lat, place.lng, place.formatted)}
          >
            {text}
          </Link>
        )}
      </div>
    );
  const unknown = (
    <div className="location-map-unknown">
      <i aria-hidden className="far fa-map-marker-slash" />
    </div>
  );
  const waiting = <LoadingSpinner sending circle />;
  return (
    <div className="location-map" style={{ minHeight: address && place !== null ? height : undefined }}>
      {line}
      {place === undefined && waiting}
      {place === null && unknown}
      {place && (
        <div style={{ height }}>
          <MapView
            api={LocationMap.api}
            place={place}
            zoom={zoom}
            loading={waiting}
            failed={unknown}
            options={{
              styles: MapTheme.getTheme(theme),
              scrollwheel: false,
              draggable: false,
              ...(Platform.isMobile && { gestureHandling: "cooperative" }),
            }}
          />
        </div>
      )}
    </div>
  );
}

LocationMap.url = settings.MAPS_SCRIPT;
LocationMap.key = settings.MAPS_KEY;
LocationMap.libraries = "geometry,drawing,places";
LocationMap.api = `${LocationMap.url}?key=${encodeURIComponent(LocationMap.key)}&libraries=${LocationMap.libraries}`;
