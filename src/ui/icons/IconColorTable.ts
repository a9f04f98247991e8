/*
 * Turns the icon and colour words of documents into CSS classes and colour values. Two maps are
 * filled when the module loads, and each lookup tries its map first. An icon name that is not
 * there yields the caller's fallback or, without one, is completed to a class string and filtered
 * by glyphWords; an unknown colour passes through as it is. Static and instance methods read the
 * same maps, so an instance holds no state of its own.
 */
import { instanceOf } from "../../core/server/instanceOf";

/**
 * Lists are split at single blanks, so the joined pieces need a blank at each joint, or two names
 * would fuse. A doubled blank would add an entry with an empty name.
 */
const family = (family: string, names: string) =>
  names.split(" ").map((name): [string, string] => [name, `fa ${family} ss-${name}`]);

const webFont = (names: string) => names.split(" ").map((name): [string, string] => [name, `far fa-${name}`]);

/** The order is the order in which icon choosers show them. */
const icons = new Map<string, string>([
  ...family(
    "ss-standard",
    "star attach link write compose lock unlock target tag like dislike heart layers phone phonedisabled " +
      "facetime send mail inbox user users cart barchart piechart box home buildings warehouse globe map " +
      "location database camera picture book openbook lightbulb quote alert caution notifications clock " +
      "flask chat femaleuser creditcard dollarsign pin signpost volume hdd cell battery sync fork merge " +
      "help settings none",
  ),
  ...family(
    "ss-junior",
    "flag trash skull cut pencilbrushpen paintroller smile frown ghost store activity fence lodging window " +
      "mic headphones highvolume radio tv bone toolbox theatre anchor",
  ),
  ...family(
    "ss-pika",
    "newspaper binoculars key medal ribbon feather gift safe moneybag bank scales forklift weight fragile " +
      "garage firewall stereo disc video books flame campfire bonfire chess bird fish fishes tropicalfish " +
      "evergreen palmtree leaf grass flash wrench turkey steak sidedish icecream mug beer bottle wineglass " +
      "cocktail cook bbq utensils knife cookingutensils hanger taxi locomotive train bus truck stopwatch " +
      "exercisebike plane departure bike motorcycle cargoship schooner rocket tractor fuel road golf " +
      "iceskate tennis football soccer hiker pool shower exercise dumbbell yoga luggage medicalcross " +
      "syringe pill bathroomscale droplet anatomicalheart",
  ),
  ...family(
    "ss-forecast",
    "sun crescentmoon cloud clouds mostlycloudyday rain heavyrain snow hail thunderstorm wind tornado " +
      "smoke umbrella",
  ),
  ...family(
    "ss-social-regular",
    "facebook twitter linkedin vimeo instagram flickr dropbox octocat paypal foursquare",
  ),
  ...webFont(
    "check fire tags bolt bell circle trello github fighter-jet legal h-sign signal bullhorn rss pay-sign " +
      "usd eur cny gbp yen won inr bitcoin terminal code ambulance asterisk dashboard circle-blank google " +
      "plug comment comments",
  ),
  ...family(
    "ss-pika",
    "coins piggybank tip percent puzzle vinylrecord bowling boxing tabletennis baseballglove fieldhockey " +
      "badminton jumprope",
  ),
]);

/**
 * Names whose class differs from the pattern of their list: "mail" would otherwise be "fa
 * ss-standard ss-mail".
 */
const exceptions = {
  mail: "fa fa-envelope-open",
  check: "far fa-check-square",
  trello: "fab fa-trello",
  github: "fab fa-github",
  google: "fab fa-google",
  "h-sign": "far fa-hospital",
  cny: "far fa-rub",
  "circle-blank": "far fa-circle-o",
};
// Has to run after the map is filled. Setting a key that exists keeps its place, so the order for
// the choosers stays the same.
for (const [name, iconClass] of Object.entries(exceptions)) icons.set(name, iconClass);

/**
 * These names win over CSS colours of the same name: "black" gives #999. "default" is a name like
 * the others; a missing colour does not lead to it.
 */
const colors = new Map(
  Object.entries({
    red: "#ef5555",
    blue: "#5555ff",
    green: "#44B744",
    orange: "#FF9900",
    purple: "#CC99CC",
    pink: "#FF1493",
    lime: "#CEFF1D",
    maroon: "#AD234B",
    midnight: "#4682B4",
    black: "#999",
    metro: "#00B4FF",
    kai: "#101F78",
    kolding: "#21AABD",
    stormy: "#8FA8C0",
    plum: "#9D304F",
    peach: "#DC5E3F",
    wallpaper: "#4D3D49",
    balloons: "#83AF9B",
    clover: "#4B490B",
    bright: "#FF0051",
    ferrari: "#D32232",
    teal: "#1693A5",
    puce: "#814444",
    oxblood: "#4A0000",
    tope: "#6B5543",
    bordeax: "#531017",
    anthracite: "#4E6189",
    slate: "#667788",
    threadless: "#1B325F",
    tardis: "#210664",
    cabede: "#CABEDE",
    chartreuse: "#aadd00",
    watermelon: "#FF8080",
    hipster: "#EDDE45",
    sauce: "#F20F62",
    warrior: "#51445F",
    vanilla: "#FCFBE3",
    linen: "#F2F2F2",
    annie: "#6CDFEA",
    ivory: "#f0f0f0",
    eden: "#D9FFA9",
    yellow: "#FFFF00",
    lovely: "#D2E4FC",
    aoi: "#69D2E7",
    moon: "#FEF9F0",
    beetle: "#E9EFF2",
    zen: "#E3F6F3",
    rose: "#FAC9DC",
    zombie: "#D9E68E",
    tiffany: "#60DFE5",
    coral: "#FF614D",
    invisible: "#FCFEF5",
    smile: "#D9FB19",
    translation: "#D8F0F0",
    default: "#f2f2f2",
  }),
);

/**
 * Keys are compared as whole strings, so an additional class or another order of the words finds
 * no entry.
 */
const renamed: Record<string, string> = {
  "far fa-clock-o": "fas fa-clock",
  "fa ss-chat": "fas fa-comment-alt",
  "far fa-comment": "fas fa-comment-alt",
  "fa ss-chat ss-standard": "fas fa-comment-alt",
  "ss-users": "far fa-users",
};

/** Of the classes that a document gives an icon, those of its glyph and colour: others could lay it over the client. */
export const glyphWords = (classes: string): string =>
  classes
    .split(/\s+/)
    .filter((word) => /fa-|^(fa[a-z]*$|ss-|flaticon-|text-|exponent-)/.test(word))
    .join(" ");

/** The icon and colour words of org documents; the editors that write them and the screens share it. */
export class IconColorTable {
  /**
   * This is the map itself, not a copy: a change made through it would alter every later lookup.
   */
  static readonly icons = icons;
  static readonly colors = colors;

  static get Instance(): IconColorTable {
    return instanceOf(IconColorTable);
  }

  static iconClass(name?: string | null): string | undefined {
    return IconColorTable.Instance.iconClass(name);
  }

  /**
   * With a fallback that is surely a string, callers get a string and need no check for undefined.
   */
  static colorHex(name: string | null | undefined, fallback: string): string;
  static colorHex(name?: string | null, fallback?: string): string | undefined;
  static colorHex(name?: string | null, fallback?: string): string | undefined {
    // The fallback serves only a missing or empty name. An unknown one is returned unchanged,
    // which lets "#12a4e6" or a CSS colour stand in a document directly.
    return name ? (colors.get(name) ?? name) : fallback;
  }

  /**
   * Gives a bare name the regular style: "rocket-launch" becomes "far fa-rocket-launch". Text with
   * "fa-" or "flaticon-" anywhere in it counts as a class already and stays as it is.
   */
  static asDefault(name: string): string {
    return /fa-|flaticon-/.test(name) ? name : `far fa-${name}`;
  }

  /** The class that stands today for one that older documents name. */
  static alias(iconClass?: string | null): string | undefined {
    if (!iconClass) return undefined;
    // The table comes first because cutting the ending alone would turn "far fa-clock-o" into "far
    // fa-clock" instead of "fas fa-clock". Only an "-o" at the very end is cut.
    return renamed[iconClass] ?? iconClass.replace(/-o$/, "");
  }

  iconClass(name?: string | null, fallback?: string): string | undefined {
    // "none" is also a key of the map, so it must be caught before the lookup. It gives undefined
    // even when there is a fallback.
    if (!name || name === "none") return undefined;
    // A fallback replaces whatever is not a key, full class strings such as "far fa-bell"
    // included. Without one, "bell text-danger vw-100" becomes "far fa-bell text-danger": the
    // prefix is added first, then the filter drops "vw-100".
    return icons.get(name) ?? fallback ?? glyphWords(IconColorTable.asDefault(name));
  }

  colorHex(name: string | null | undefined, fallback: string): string;
  colorHex(name?: string | null, fallback?: string): string | undefined;
  colorHex(name?: string | null, fallback?: string): string | undefined {
    return IconColorTable.colorHex(name, fallback);
  }

  colorNames(): string[] {
    return [...colors.keys()];
  }

  iconNames(): string[] {
    return [...icons.keys()];
  }
}
