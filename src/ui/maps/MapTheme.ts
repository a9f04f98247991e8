/** One rule of the map's style format; a missing type means all. */
type MapStyleRule = {
  featureType?: string;
  elementType?: string;
  stylers: { color?: string; visibility?: string }[];
};

function styleTable(rows: [feature: string, element: string, style: string][]): MapStyleRule[] {
  return rows.map(([feature, element, style]) => ({
    ...(feature !== "all" && { featureType: feature }),
    ...(element !== "all" && { elementType: element }),
    stylers: [style.startsWith("#") ? { color: style } : { visibility: style }],
  }));
}

const retro = styleTable([
  ["all", "geometry", "#ebe3cd"],
  ["all", "labels.text.fill", "#523735"],
  ["all", "labels.text.stroke", "#f5f1e6"],
  ["administrative", "geometry.stroke", "#c9b2a6"],
  ["administrative.land_parcel", "all", "off"],
  ["administrative.land_parcel", "geometry.stroke", "#dcd2be"],
  ["administrative.land_parcel", "labels.text.fill", "#ae9e90"],
  ["administrative.neighborhood", "all", "off"],
  ["landscape.natural", "geometry", "#dfd2ae"],
  ["poi", "geometry", "#dfd2ae"],
  ["poi", "labels.text", "off"],
  ["poi", "labels.text.fill", "#93817c"],
  ["poi.business", "all", "off"],
  ["poi.park", "geometry.fill", "#a5b076"],
  ["poi.park", "labels.text", "off"],
  ["poi.park", "labels.text.fill", "#447530"],
  ["road", "all", "off"],
  ["road", "geometry", "#f5f1e6"],
  ["road", "labels", "off"],
  ["road.arterial", "geometry", "#fdfcf8"],
  ["road.highway", "geometry", "#f8c967"],
  ["road.highway", "geometry.stroke", "#e9bc62"],
  ["road.highway.controlled_access", "geometry", "#e98d58"],
  ["road.highway.controlled_access", "geometry.stroke", "#db8555"],
  ["road.local", "labels.text.fill", "#806b63"],
  ["transit.line", "geometry", "#dfd2ae"],
  ["transit.line", "labels.text.fill", "#8f7d77"],
  ["transit.line", "labels.text.stroke", "#ebe3cd"],
  ["transit.station", "geometry", "#dfd2ae"],
  ["water", "geometry.fill", "#b9d3c2"],
  ["water", "labels.text", "off"],
  ["water", "labels.text.fill", "#92998d"],
]);

const silver = styleTable([
  ["all", "geometry", "#f5f5f5"],
  ["all", "labels.icon", "off"],
  ["all", "labels.text.fill", "#616161"],
  ["all", "labels.text.stroke", "#f5f5f5"],
  ["administrative.land_parcel", "all", "off"],
  ["administrative.land_parcel", "labels.text.fill", "#bdbdbd"],
  ["administrative.neighborhood", "all", "off"],
  ["poi", "geometry", "#eeeeee"],
  ["poi", "labels.text", "off"],
  ["poi", "labels.text.fill", "#757575"],
  ["poi.business", "all", "off"],
  ["poi.park", "geometry", "#e5e5e5"],
  ["poi.park", "labels.text", "off"],
  ["poi.park", "labels.text.fill", "#9e9e9e"],
  ["road", "all", "off"],
  ["road", "geometry", "#ffffff"],
  ["road", "labels", "off"],
  ["road.arterial", "labels.text.fill", "#757575"],
  ["road.highway", "geometry", "#dadada"],
  ["road.highway", "labels.text.fill", "#616161"],
  ["road.local", "labels.text.fill", "#9e9e9e"],
  ["transit.line", "geometry", "#e5e5e5"],
  ["transit.station", "geometry", "#eeeeee"],
  ["water", "geometry", "#c9c9c9"],
  ["water", "labels.text", "off"],
  ["water", "labels.text.fill", "#9e9e9e"],
]);

export const MapTheme = {
  getTheme(name?: string | null): MapStyleRule[] | undefined {
    if (name === "retro") return retro;
    return name === "silver" ? silver : undefined;
  },
};
