import dagre from "@dagrejs/dagre";
import {
  Controls,
  type Edge,
  MarkerType,
  type Node,
  ReactFlow,
  useEdgesState,
  useNodesState,
} from "@xyflow/react";
import "@xyflow/react/dist/style.css";
import { useState } from "react";
import ResponsiveDialog from "../../../ui/components/ResponsiveDialog";
import type { SummaryOf } from "../../sections/BuilderSection";
import { documentGraph, type GraphLink, type GraphPart } from "./documentGraph";
import SummaryRows from "./SummaryRows";

type Props = { document: object; block: SummaryOf<"graph"> };

const box = { width: 160, height: 40 };

/** A diagram of entries that lead to one another. Boxes can be moved; a double click tells more. */
export default function SummaryGraph({ document, block }: Props) {
  const [graph] = useState(() => documentGraph(document, block));
  const [nodes, , onNodesChange] = useNodesState(placed(graph));
  const [edges, , onEdgesChange] = useEdgesState(graph.links.map(arrow));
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
        fitViewOptions={{ maxZoom: 1 }}
        proOptions={{ hideAttribution: true }}
      >
        <Controls showInteractive={false} />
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

/** Boxes in the order in which they lead to one another, from the top. */
function placed({ nodes, links }: ReturnType<typeof documentGraph>): Node[] {
  const layout = new dagre.graphlib.Graph({ multigraph: true }).setGraph({ ranksep: 56, nodesep: 40 });
  layout.setDefaultEdgeLabel(() => ({}));
  for (const { id } of nodes) layout.setNode(id, { ...box });
  for (const { id, source, target } of links) {
    // A link can name a box that isn't there.
    if (layout.hasNode(target)) layout.setEdge(source, target, {}, id);
  }
  dagre.layout(layout);
  return nodes.map(({ id, name }) => {
    const { x, y } = layout.node(id);
    return {
      id,
      data: { label: name },
      position: { x: x - box.width / 2, y: y - box.height / 2 },
      style: box,
    };
  });
}

const arrow = ({ id, name, source, target }: GraphLink): Edge => ({
  id,
  source,
  target,
  label: name,
  markerEnd: { type: MarkerType.ArrowClosed },
});
