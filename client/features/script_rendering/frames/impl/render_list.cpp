/*
 * Keeps the draw order as a doubly linked list whose nodes live in a hash map, which gives both
 * quick lookup and cheap moves. The raw links stay valid because an unordered_map doesn't move its
 * elements when it grows. After a Reset the map also holds unlisted nodes; Find hides them, and
 * IsListed has to be checked wherever a node is taken from the map directly.
 */
#include "client/features/script_rendering/frames/impl/render_list.h"

namespace qs::script_rendering {

void RenderList::Reset() {
  std::erase_if(_nodes, [](const auto& each) { return !each.second.IsListed; });  // the last frame lacked them
  // The links go stale here, but LinkAfter sets both before the node is listed again.
  for (auto& each : _nodes) each.second.IsListed = false;
  _head = _tail = nullptr;
}

bool RenderList::Insert(std::uint32_t element, std::uint32_t previous, ObjectType type) {
  Node* const before = previous == kStart ? nullptr : Find(previous);
  // An element behind itself would make the list endless.
  if (previous != kStart && (!before || previous == element)) return false;
  Node& node = _nodes[element];
  if (node.IsListed) {
    // An element already in its place needs no relinking.
    if (node.Previous == before) return true;
    Unlink(node);
  } else {
    node.ElementId = element;
    node.Type = type;
  }
  LinkAfter(before, node);
  return true;
}

void RenderList::PushBack(std::uint32_t element, ObjectType type) {
  Node& node = _nodes[element];
  // Comes before _tail is read below: if the node is the tail itself, it would otherwise be linked
  // behind itself.
  if (node.IsListed) Unlink(node);
  node.ElementId = element;
  node.Type = type;
  LinkAfter(_tail, node);
}

void RenderList::Remove(std::uint32_t element) {
  Node* const node = Find(element);
  if (!node) return;
  // The neighbours have to let go of the node before its memory is freed.
  Unlink(*node);
  _nodes.erase(element);
}

void RenderList::RemoveList(const std::vector<std::uint32_t>& elements) {
  for (const std::uint32_t each : elements) Remove(each);
}

RenderList::Node* RenderList::Find(std::uint32_t element) {
  const auto found = _nodes.find(element);
  return found != _nodes.end() && found->second.IsListed ? &found->second : nullptr;
}

// With the list 5, 7, linking 9 after 5 gives 5, 9, 7. The old successor is stored in the node
// first, because the next step overwrites the link that leads to it.
void RenderList::LinkAfter(Node* previous, Node& node) {
  node.IsListed = true;
  node.Previous = previous;
  node.Next = previous ? previous->Next : _head;
  (previous ? previous->Next : _head) = &node;
  (node.Next ? node.Next->Previous : _tail) = &node;
}

void RenderList::Unlink(Node& node) {
  (node.Previous ? node.Previous->Next : _head) = node.Next;
  (node.Next ? node.Next->Previous : _tail) = node.Previous;
  node.IsListed = false;
}

}  // namespace qs::script_rendering
