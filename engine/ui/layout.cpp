/*
 * Collects objects whose layout is out of date and lays them out in passes. Mark climbs from an
 * object to the outermost group of an unbroken chain and stores that. Run hands the stored objects
 * to Rebuild, which takes the outermost first; for each axis CalculateInput gathers sizes from the
 * children up and Arrange applies them downwards. Objects marked meanwhile wait for the next pass,
 * and exceptions go to the engine's Failed handler.
 */
#include "engine/ui/layout.h"

#include <algorithm>
#include <map>
#include <utility>

#include "engine/engine.h"
#include "engine/ui/layout_queue.h"

namespace qs {
namespace {

constexpr int kMaxPasses = 10;

template <class T, class Call>
void ForEachLive(const GameObject& object, Call call) {
  const auto& components = object.Components();
  // An index stays usable if the call adds components, where an iterator might not.
  for (std::size_t i = 0; i < components.size(); ++i) {
    const auto each = components[i];
    if (!each->IsLive()) continue;
    if (T* found = dynamic_cast<T*>(each.get())) call(*found);
  }
}

template <class T>
bool HasLive(const GameObject& object) {
  return std::any_of(object.Components().begin(), object.Components().end(),
                     [](const auto& each) { return each->IsLive() && dynamic_cast<T*>(each.get()); });
}

float Ask(const GameObject& object, float (ILayoutElement::*size)(Axis) const, Axis axis) {
  float best = 0;
  int priority = 0;
  bool isAnswered = false;
  ForEachLive<ILayoutElement>(object, [&](const ILayoutElement& each) {
    const float answer = (each.*size)(axis);
    // Negative answers drop out before priorities count: 50 at priority 0, 30 at priority 1 and -1
    // at priority 2 give 30.
    if (answer < 0 || (isAnswered && each.LayoutPriority() < priority)) return;
    best = isAnswered && each.LayoutPriority() == priority ? std::max(best, answer) : answer;
    priority = each.LayoutPriority();
    isAnswered = true;
  });
  return best;
}

void CalculateInput(const GameObject& object, Axis axis) {
  // An object without elements or groups ends the walk, so nothing beneath it is measured.
  if (!HasLive<ILayoutElement>(object) && !HasLive<ILayoutGroup>(object)) return;
  for (const auto& child : std::vector(object.Children())) CalculateInput(*child, axis);
  ForEachLive<ILayoutElement>(object, [=](ILayoutElement& each) { each.CalculateLayoutInput(axis); });
}

// An object sets its own size before it arranges its children.
void Arrange(const GameObject& object, Axis axis) {
  if (!HasLive<ILayoutController>(object)) return;
  ForEachLive<ILayoutSelfController>(object, [=](ILayoutController& each) { each.SetLayout(axis); });
  ForEachLive<ILayoutController>(object, [=](ILayoutController& each) {
    // Components that also control their own object already ran above.
    if (!dynamic_cast<ILayoutSelfController*>(&each)) each.SetLayout(axis);
  });
  for (const auto& child : std::vector(object.Children())) Arrange(*child, axis);
}

int DepthOf(const GameObject& object) {
  int depth = 0;
  for (const GameObject* above = object.Parent(); above; above = above->Parent()) ++depth;
  return depth;
}

LayoutQueue& Queue() { return Engine::Current().Get<LayoutQueue>(); }

}  // namespace

float MinSize(const GameObject& object, Axis axis) { return Ask(object, &ILayoutElement::MinSize, axis); }
float PreferredSize(const GameObject& object, Axis axis) {
  // With a minimum of 80 and a preferred size of 50 the result is 80.
  return std::max(MinSize(object, axis), Ask(object, &ILayoutElement::PreferredSize, axis));
}
float FlexibleSize(const GameObject& object, Axis axis) { return Ask(object, &ILayoutElement::FlexibleSize, axis); }

void MarkForLayout(GameObject& object) {
  // An object just switched off still counts if its parent is active, because its siblings may
  // have to close up.
  if (object.IsActiveInHierarchy() || (object.Parent() && object.Parent()->IsActiveInHierarchy())) Queue().Mark(object);
}
void RebuildLayout(GameObject& object) { Queue().RunBelow(object); }
void ForceUpdateCanvases() { Queue().Run(); }

LayoutQueue::LayoutQueue(Engine& engine) : _engine(engine) {
  engine.At(Moment::Layout) += [this] { Run(); };
}

void LayoutQueue::Mark(GameObject& object) {
  GameObject* top = &object;
  for (GameObject* above = object.Parent(); above && HasLive<ILayoutGroup>(*above); above = above->Parent())
    top = above;
  // With no group above and no controller of its own, nothing would be arranged.
  if (top == &object && !HasLive<ILayoutController>(object)) return;
  if (std::find(_marked.begin(), _marked.end(), top) == _marked.end()) _marked.push_back(top);
}

// One layout may invalidate another, so run several passes. Anything still dirty then waits for the next frame.
void LayoutQueue::Run() {
  try {
    Starting();
  } catch (...) {
    _engine.Failed()(std::current_exception());
  }
  // The list is emptied before the rebuild, so marks made during it form the next pass and do not
  // disturb the one being walked.
  for (int pass = 0; pass < kMaxPasses && !_marked.empty(); ++pass) Rebuild(std::exchange(_marked, {}));
}

void LayoutQueue::RunBelow(GameObject& object) {
  Marks due{&object};
  for (int pass = 0; pass < kMaxPasses && !due.empty(); ++pass) {
    Rebuild(due);
    due.clear();
    for (const auto& each : std::exchange(_marked, {})) {
      // Marks outside the object go back to wait for the next full run.
      if (each) (each->IsBelow(object) ? due : _marked).push_back(each);
    }
  }
}

void LayoutQueue::Rebuild(const Marks& marks) {
  // Outer objects come first, since they set the sizes that inner ones work with.
  std::multimap<int, Handle<GameObject>> outerFirst;
  for (const auto& each : marks) {
    if (each) outerFirst.emplace(DepthOf(*each), each);
  }
  for (const auto& [depth, object] : outerFirst) {
    for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
      try {
        if (object) CalculateInput(*object, axis);
        // Tested again, because the measuring may have destroyed the object.
        if (object) Arrange(*object, axis);
      } catch (...) {
        _engine.Failed()(std::current_exception());
      }
    }
  }
}

}  // namespace qs
