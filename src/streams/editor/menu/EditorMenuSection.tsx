import type { ReactNode } from "react";
import { FormattedMessage, type MessageDescriptor } from "react-intl";

type EditorMenuSectionProps = { show: boolean; title: MessageDescriptor; children: ReactNode };

export default function EditorMenuSection({ show, title, children }: EditorMenuSectionProps) {
  if (!show) return null;
  return (
    <section className="editor-menu-section">
      <h3>
        <FormattedMessage {...title} />
      </h3>
      {children}
    </section>
  );
}
