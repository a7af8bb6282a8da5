/*
 * Lets QA walk through the scene's objects, look at the fields of their components, switch them on
 * and off and measure their memory. Explore chooses an object and rebuilds the list around it,
 * then passes on to ShowDetailsForComponent, which lists the components and shows the fields of
 * the chosen one. A click on a row calls one of these two again, so every step rebuilds the rows
 * that it came from. The buttons act on the last choice, kept in _explored and _component.
 */
#include "client/features/qa/overlay/ui/scene_explorer_view.h"

#include <vector>

#include "base/format.h"
#include "client/features/qa/overlay/impl/scene_details.h"
#include "engine/graphics/renderer.h"

namespace qs::qa {
namespace {

constexpr Color kSelected{0.5f, 1, 0.5f, 1};
constexpr Color kAncestor{0.8f, 0.9f, 0.8f, 1};
constexpr Color kUnselected{1, 1, 1, 1};

Color ColorFor(SceneObjectHierarchyRelationship relationship) {
  using enum SceneObjectHierarchyRelationship;
  if (relationship == Child) return kUnselected;
  // Whatever is neither a child nor a parent gets the colour of the selection.
  return relationship == Parent ? kAncestor : kSelected;
}

}  // namespace

void SceneLineView::OnCreated() {
  Press->Clicked += {this, [this] {
                       const Action pressed = _pressed;  // which the call replaces
                       // The call may rebuild the list and even destroy this row, so nothing of
                       // the row may be used after it.
                       pressed();
                     }};
}

void SceneLineView::Show(const std::string& text, const Color& color, Action pressed) {
  NameText->SetText(text);
  Press->TargetGraphic->SetColor(color);
  _pressed = std::move(pressed);
}

void SceneExplorerView::OnCreated() {
  OverlayPanel::OnCreated();
  ToggleRendererButton->Clicked += {this, &SceneExplorerView::ToggleRenderer};
  ToggleEnabledButton->Clicked += {this, [this] {
                                     if (_explored) _explored->SetActive(!_explored->IsActive());
                                   }};
  CalculateMemoryUseButton->Clicked += {this, &SceneExplorerView::CalculateMemoryUse};
  // Null starts the browser at the root, which also fills the lists and the texts for the first
  // time.
  Explore(nullptr);
}

void SceneExplorerView::Explore(GameObject* object) {
  _explored = object;
  MemoryDisplayForSceneObject->SetText("Memory displays");
  SelectedSceneObjectNameText->SetText(object ? object->Name() : "Scene");
  // Moves the list back to its origin, since the new list may be shorter than the place the old
  // one was scrolled to.
  SceneObjects->Parent->Rect().SetAnchoredPosition({});
  SceneObjects->Follow(LinesAround(object, Owner()), [this](SceneLineView& row, const SceneLine& line) {
    // The line is captured by value, because the entries that Follow runs through are a temporary
    // that is gone by the time of the click.
    row.Show(line.Text, ColorFor(line.Relationship), {this, [this, line] { Explore(line.Object.Get()); }});
  });
  // The component chosen before belongs to the previous object, so the choice is dropped.
  ShowDetailsForComponent(nullptr);
}

void SceneExplorerView::ShowDetailsForComponent(Component* component) {
  // Set before the rows are built, because their colours compare against it.
  _component = component;
  // Without an object the collection is empty, and Follow then removes all the rows of the
  // previous one.
  const auto components = _explored ? _explored->Components() : std::vector<std::shared_ptr<Component>>();
  SceneComponents->Follow(components, [this](SceneLineView& row, const std::shared_ptr<Component>& each) {
    const Handle<Component> chosen = each.get();
    row.Show(each->GetComponentType().Name(), _component == chosen ? kSelected : kUnselected,
             {this, [this, chosen] { ShowDetailsForComponent(chosen.Get()); }});
  });
  SelectedComponentFields->SetText(component ? FieldsOf(*component) : "");
}

void SceneExplorerView::ToggleRenderer() {
  if (!_explored) return;
  Component* shown = _explored->Get<Renderer>();
  // A graphic is tried only when there is no renderer, so at most one component is toggled. An
  // object with neither stays as it is.
  if (!shown) shown = _explored->Get<Graphic>();
  if (shown) shown->SetEnabled(!shown->IsEnabled());
}

// Measures only on request. The text then stays until another object is explored or the button is
// pressed again; choosing a different component does not update it.
void SceneExplorerView::CalculateMemoryUse() {
  if (!_explored) return;
  std::string text =
      Format("SceneObject: {0}\nSO + Components: : {1}\nSO + Children: {2}", MemorySizeForObject(*_explored),
             MemorySizeForSceneObjectWithComponents(*_explored), MemorySizeForSceneObjectWithChildren(*_explored));
  if (_component) {
    text += Format("\n{0}: {1}\n", _component->GetComponentType().Key().FullName(), MemorySizeForObject(*_component));
  }
  MemoryDisplayForSceneObject->SetText(text);
}

}  // namespace qs::qa
