/** The native side of React Native's renderer: keeps what is drawn, and hands events back. */
export function createRenderer(own, onDrawn) {
  let drawn = [];
  let handleEvent;

  const binding = {
    createNode(tag, viewName, _rootTag, props, handle) {
      return { tag, viewName, handle, props: { ...props }, children: [] };
    },
    cloneNode: (node) => ({ ...node }),
    cloneNodeWithNewChildren: (node) => ({ ...node, children: [] }),
    cloneNodeWithNewProps: (node, props) => ({ ...node, props: { ...node.props, ...props } }),
    cloneNodeWithNewChildrenAndProps(node, props) {
      return { ...node, children: [], props: { ...node.props, ...props } };
    },
    appendChild(parent, child) {
      parent.children.push(child);
      return parent;
    },
    createChildSet: () => [],
    appendChildToSet: (set, child) => set.push(child),
    completeRoot(_rootTag, set) {
      drawn = set;
      onDrawn();
    },
    registerEventHandler(handler) {
      handleEvent = handler;
    },
    /** Asked only for a field that went with its page. */
    findShadowNodeByTag_DEPRECATED: () => null,
    sendAccessibilityEvent() {},
    unstable_getCurrentEventPriority: () => 1,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 4,
    unstable_DefaultEventPriority: 16,
    unstable_IdleEventPriority: 536870912,
  };

  return {
    binding,
    dispatch: (node, event, payload) => handleEvent(node.handle, event, own(payload)),
    drawn: () => drawn,
  };
}

/** All that a screen reader would reach. */
export function* reachable(nodes) {
  for (const node of nodes) {
    const { importantForAccessibility, display } = node.props;
    if (importantForAccessibility === 'no-hide-descendants' || display === 'none') continue;
    yield node;
    yield* reachable(node.children);
  }
}

export const isText = ({ viewName }) => viewName === 'RCTText';

export function labelOf(node) {
  return node.props.accessibilityLabel ?? (isText(node) ? textOf(node) : undefined);
}

export function textOf({ props, children }) {
  return props.text ?? children.map(textOf).join('');
}
