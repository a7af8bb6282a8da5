#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "client/features/script_rendering/frames/transformable.h"

namespace qs::script_rendering {

// The draw order of the scene's elements, from the back to the front of the screen.
class RenderList {
 public:
  // A previous element of 0 stands for the start of the list.
  static constexpr std::uint32_t kStart = 0;

  // The memory is kept for the next frame, which mostly has the same elements.
  void Reset();
  // Inserts the element after the previous one, or moves it there. Returns false if the list lacks the previous one.
  bool Insert(std::uint32_t element, std::uint32_t previous, ObjectType type);
  // Appends the element, or moves it to the end.
  void PushBack(std::uint32_t element, ObjectType type);
  void Remove(std::uint32_t element);
  void RemoveList(const std::vector<std::uint32_t>& elements);

  // Gives each element its depth and finishes its frame. `find` returns the object of an element as a shared_ptr. The
  // list keeps none of them: an element gets another object if its asset was unloaded in the meantime.
  template <class Find>
  void PerformZDepthUpdates(float separation, bool masksUpdated, const Find& find) const {
    float z = separation;
    for (const Node* each = _head; each; each = each->Next) {
      z += separation;
      const std::shared_ptr<ITranformable> object = find(each->ElementId, each->Type);
      if (!object) continue;
      object->SetZDepth(z);
      if (masksUpdated) object->CheckMaskUpdates();
      object->FinalizeFrame();
    }
  }

 private:
  struct Node {
    std::uint32_t ElementId = 0;
    ObjectType Type = ObjectType::Untyped;
    bool IsListed = false;
    Node* Previous = nullptr;
    Node* Next = nullptr;
  };

  Node* Find(std::uint32_t element);
  void LinkAfter(Node* previous, Node& node);  // null is the start
  void Unlink(Node& node);

  std::unordered_map<std::uint32_t, Node> _nodes;
  Node* _head = nullptr;
  Node* _tail = nullptr;
};

}  // namespace qs::script_rendering
