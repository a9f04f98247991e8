/*
 * Turns equipment keys into a list of icons with translated names. Each key is looked up in a
 * fixed vocabulary: unknown ones are dropped, repeated ones are shown once, and the order of first
 * mention is kept.
 */
import { useIntl } from "react-intl";
import "./exercises.css";

/**
 * `id` names the translation and is also the key of the list item, so no two entries may share
 * one. `text` is the English default.
 */
type Equipment = { icon: string; id: string; text: string };

/**
 * Keys are written with underscores, because the lookup turns hyphens into them; an entry with a
 * hyphen in its key would not be found. Case matters, too. The `undefined` in the type makes
 * callers reckon with unknown keys.
 */
const vocabulary: Record<string, Equipment | undefined> = {
  mat: { icon: "flaticon-yoga-mat", id: "workout.equipment.mat", text: "Mat" },
  chair: { icon: "flaticon-chair", id: "workout.equipment.chair", text: "Chair" },
  bands: { icon: "flaticon-exercise-band", id: "workout.equipment.bands", text: "Band" },
  chairs: { icon: "flaticon-chair", id: "workout.equipment.chairs", text: "Chairs" },
  push_up_bars: {
    icon: "flaticon-push-up-grips",
    id: "workout.equipment.push-up-bars",
    text: "Push up bars",
  },
  jump_rope: { icon: "flaticon-skip-rope", id: "workout.equipment.jump-rope", text: "Jump rope" },
  pull_up_bar: { icon: "flaticon-pull-up-bar", id: "workout.equipment.pull-up-bar", text: "Pull up bar" },
  timer: { icon: "flaticon-stopwatch", id: "workout.equipment.timer", text: "Timer" },
  kettlebells: { icon: "flaticon-kettlebell-1", id: "workout.equipment.kettlebells", text: "Kettle bells" },
  towel: { icon: "flaticon-furniture-and-household", id: "workout.equipment.towel", text: "Towel" },
  kettlebell: { icon: "flaticon-kettlebell", id: "workout.equipment.kettlebell", text: "Kettle bell" },
  barbell: { icon: "flaticon-barbell", id: "workout.equipment.barbell", text: "Barbell" },
  strap: { icon: "flaticon-belt", id: "workout.equipment.strap", text: "Strap" },
  wall: { icon: "flaticon-wall", id: "workout.equipment.wall", text: "Wall" },
  ankle_strap: { icon: "flaticon-ankle", id: "workout.equipment.ankle-strap", text: "Ankle strap" },
  body: { icon: "flaticon-head", id: "workout.equipment.body", text: "Body weight" },
  machine: { icon: "flaticon-weight-1", id: "workout.equipment.machine", text: "Gym" },
  dumbbell: { icon: "flaticon-dumbbell", id: "workout.equipment.dumbbell", text: "Dumbbell" },
  roller: { icon: "flaticon-sports-and-competition", id: "workout.equipment.roller", text: "Foam roller" },
};

/** What a workout needs. */
export default function EquipmentIcons({ equipment = [] }: { equipment?: readonly string[] }) {
  const { formatMessage } = useIntl();
  // "jump-rope" and "jump_rope" find the same object, and a set holds an object once, so the two
  // spellings make one icon.
  const items = new Set(equipment.map((key) => vocabulary[key.replaceAll("-", "_")]));
  // However many keys were unknown, the set holds a single `undefined`. It has to go before the
  // size is checked, or unknown keys alone would leave an empty list, and the cast below relies on
  // it as well.
  items.delete(undefined);
  if (items.size === 0) return null;
  // Screen readers skip the icon, as the name beside it says the same.
  return (
    <ul className="equipment">
      {[...(items as Set<Equipment>)].map(({ icon, id, text }) => (
        <li key={id}>
          <i aria-hidden className={icon} />
          <small>{formatMessage({ id, defaultMessage: text })}</small>
        </li>
      ))}
    </ul>
  );
}
