import { useState } from "react";
import DraggableItem from "./DraggableItem";
import DragScope from "./DragScope";
import DropArea from "./DropArea";

const columns = ["Open", "Active", "Done"];
const column = { flex: 1, minHeight: 120, padding: 8, background: "#f5f5f5", borderRadius: 8 };
const card = { padding: 8, marginTop: 8, background: "#fff", borderRadius: 8 };

/** A small board, for the page of all components. */
export default function DragSample() {
  const [placeOf, setPlaceOf] = useState<Record<string, string>>({
    Anna: "Open",
    Ben: "Open",
    Chidi: "Active",
  });
  return (
    <DragScope>
      <div style={{ display: "flex", gap: 8 }}>
        {columns.map((name) => (
          <DropArea<string>
            key={name}
            type="user"
            id={name}
            label={name}
            style={column}
            onDrop={(place, { id }) => setPlaceOf((now) => ({ ...now, [id]: place }))}
          >
            <strong>{name}</strong>
            {Object.keys(placeOf)
              .filter((person) => placeOf[person] === name)
              .map((person) => (
                <DraggableItem key={person} type="user" id={person} label={person} style={card}>
                  {person}
                </DraggableItem>
              ))}
          </DropArea>
        ))}
      </div>
    </DragScope>
  );
}
