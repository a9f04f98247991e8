import FaIcon from "../../ui/icons/FaIcon";

/** The way to a record in the tree of its list, from the root. */
export default function LocationBreadcrumb({
  location,
}: {
  location: readonly { id: string; name: string }[];
}) {
  return (
    <ol className="location">
      <li>
        <FaIcon icon="fas fa-home" />
      </li>
      {location.map(({ id, name }) => (
        <li key={id}>{name || "---"}</li>
      ))}
    </ol>
  );
}
