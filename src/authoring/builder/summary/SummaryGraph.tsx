import dagre from "@dagrejs/dagre";
import {
  Controls,
  type Edge,
  type FitViewOptions,
  MarkerType,
  type Node,
  ReactFlow,
  useEdgesState,
  useNodesState,
  type XYPosition,
} from "@xyflow/react";
import "@xyflow/react/dist/style.css";
import { useState } from "react";
import ResponsiveDialog from "../../../ui/dialogs/ResponsiveDialog";
import type { SummaryOf } from "../../sections/BuilderSection";
import { documentGraph, type GraphPart } from "./documentGraph";
import SummaryArrow from "./SummaryArrow";
import SummaryRows from "./SummaryRows";

type Props = { document: object; block: SummaryOf<"graph"> };

const box = { width: 160, height: 40 };
/** An arrow that leads back to its own box stands at the right of it. */
const fit: FitViewOptions = { maxZoom: 1, padding: { x: "16px", right: "56px", y: "16px" } };
const edgeTypes = { arrow: SummaryArrow };

/** A diagram of entries that lead to one another. Boxes can be moved; a double click tells more. */
export default function SummaryGraph({ document, block }: Props) {
  const [graph] = useState(() => documentGraph(document, block));
  const [start] = useState(() => placed(graph));
  const [nodes, , onNodesChange] = useNodesState(start.nodes);
  const [edges, , onEdgesChange] = useEdgesState(start.edges);
  const [opened, setOpened] = useState<GraphPart>();
  const [isOpen, setOpen] = useState(false);

  function open(id: string) {
    setOpened([...graph.nodes, ...graph.links].find((part) => part.id === id));
    setOpen(true);
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the boxes take the keys; this hears them for all
    <div
      className="summary-graph"
      onKeyDown={({ key, target }) => {
        const id = (target as HTMLElement).dataset.id;
        if (key === "Enter" && id) open(id);
      }}
    >
      <ReactFlow
        nodes={nodes}
        edges={edges}
        edgeTypes={edgeTypes}
        onNodesChange={onNodesChange}
        onEdgesChange={onEdgesChange}
        onNodeDoubleClick={(_event, { id }) => open(id)}
        onEdgeDoubleClick={(_event, { id }) => open(id)}
        zoomOnDoubleClick={false}
        nodesConnectable={false}
        deleteKeyCode={null}
        preventScrolling={false}
        zoomOnScroll={false}
        fitView
        fitViewOptions={fit}
        proOptions={{ hideAttribution: true }}
      >
        <Controls showInteractive={false} fitViewOptions={fit} />
      </ReactFlow>
      <ResponsiveDialog
        open={isOpen}
        variant="prompt"
        title={opened?.display.title}
        close={() => setOpen(false)}
      >
        {opened && (
          <div className="summary-details">
            <SummaryRows document={opened.value} data={opened.display.data} />
          </div>
        )}
      </ResponsiveDialog>
    </div>
  );
}

/** Boxes in the order in which they lead to one another, from the top, with an arrow's room for each link. */
function placed({ nodes, links }: ReturnType<typeof documentGraph>): { nodes: Node[]; edges: Edge[] } {
  const layout = new dagre.graphlib.Graph({ multigraph: true }).setGraph({ ranksep: 56, nodesep: 40 });
  for (const { id } of nodes) layout.setNode(id, { ...box });
  // A link can name a box that isn't there.
  const drawn = links.filter(({ target }) => layout.hasNode(target));
  for (const { id, source, target } of drawn) {
    layout.setEdge(source, target, { width: 24, height: 16, labelpos: "c" }, id);
  }
  dagre.layout(layout);
  const corner = (id: string) => {
    const { x, y } = layout.node(id);
    return { x: x - box.width / 2, y: y - box.height / 2 };
  };
  return {
    nodes: nodes.map(({ id, name }) => ({ id, data: { label: name }, position: corner(id), style: box })),
    edges: drawn.map(({ id, name, source, target }) => {
      const { points, x, y } = layout.edge(source, target, id);
      return {
        id,
        source,
        target,
        label: name,
        type: "arrow",
        data: {
          points: source === target ? loop(corner(source), { x, y }) : points,
          label: { x, y },
          from: corner(source),
          to: corner(target),
        },
        markerEnd: { type: MarkerType.ArrowClosed },
      };
    }),
  };
}

/** From the right side of a box round the label and back. */
function loop(corner: XYPosition, { x, y }: XYPosition): XYPosition[] {
  const side = corner.x + box.width;
  const half = Math.min((x - side) / 4, box.height / 2);
  return [
    { x: side, y: y - half },
    { x: x - half, y: y - half },
    { x, y },
    { x: x - half, y: y + half },
    { x: side, y: y + half },
  ];
}
