import "./exercises.css";

const vocabulary: Record<string, [icon: string, name: string]> = {
  mat: ["flaticon-yoga-mat", "Mat"],
  chair: ["flaticon-chair", "Chair"],
  bands: ["flaticon-exercise-band", "Band"],
  chairs: ["flaticon-chair", "Chairs"],
  push_up_bars: ["flaticon-push-up-grips", "Push up bars"],
  jump_rope: ["flaticon-skip-rope", "Jump rope"],
  pull_up_bar: ["flaticon-pull-up-bar", "Pull up bar"],
  timer: ["flaticon-stopwatch", "Timer"],
  kettlebells: ["flaticon-kettlebell-1", "Kettle bells"],
  towel: ["flaticon-furniture-and-household", "Towel"],
  kettlebell: ["flaticon-kettlebell", "Kettle bell"],
  barbell: ["flaticon-barbell", "Barbell"],
  strap: ["flaticon-belt", "Strap"],
  wall: ["flaticon-wall", "Wall"],
  ankle_strap: ["flaticon-ankle", "Ankle strap"],
  body: ["flaticon-head", "Body weight"],
  machine: ["flaticon-weight-1", "Gym"],
  dumbbell: ["flaticon-dumbbell", "Dumbbell"],
  roller: ["flaticon-sports-and-competition", "Foam roller"],
};

/** What a workout needs. */
export default function EquipmentIcons({ equipment = [] }: { equipment?: readonly string[] }) {
  const items = equipment
    .map((key) => vocabulary[key.replaceAll("-", "_")])
    .filter((item) => item !== undefined);
  if (items.length === 0) return null;
  return (
    <ul className="equipment">
      {items.map(([icon, name]) => (
        <li key={name}>
          <i aria-hidden className={icon} />
          <small>{name}</small>
        </li>
      ))}
    </ul>
  );
}
