/*
 * Implements the small components that the overlay's windows are built from: dragging, folding,
 * switching an object on and off, and staying alive across scenes. Each one hooks itself up in
 * OnCreated and then only reacts to events. Dragging also needs a canvas above it, which is looked
 * up once and kept for the later drag events.
 */
#include "client/features/qa/overlay/ui/overlay_parts.h"

#include "engine/input/screen.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas_scaler.h"

template class qs::KnownComponent<qs::qa::Draggable>;
template class qs::KnownComponent<qs::qa::ToggleAndExpand>;
template class qs::KnownComponent<qs::qa::ToggleEnableComponent>;
template class qs::KnownComponent<qs::qa::PersistAcrossScenes>;

namespace qs::qa {
namespace {

// The bounds may cross: the lower one then counts, where std::clamp would be undefined.
float Within(float value, float min, float max) { return value < min ? min : value > max ? max : value; }

}  // namespace

void Draggable::OnCreated() {
  if (GameObject* canvas = FindCanvas()) {
    _canvas = canvas;
    // Subscribed only once the canvas is known, because Drag uses _canvas without a check.
    _trigger->Dragged += {this, &Draggable::Drag};
    return;
  }
  Platform::Get<IEngineLog>().Error("Draggable object " + Name() + " failed to find a related canvas scaler");
  Destroy(*this);
}

// Starts at the owner itself and climbs through the parents. It gives up with null after 100
// objects, so the walk ends even in a very deep hierarchy.
GameObject* Draggable::FindCanvas() const {
  constexpr int kMostObjects = 100;
  GameObject* each = &Owner();
  for (int examined = 0; each && examined < kMostObjects; ++examined, each = each->Parent()) {
    if (each->Get<CanvasScaler>()) return each;
  }
  return nullptr;
}

// The offset shifts the window and also narrows the range it may take. With a canvas of 1000 x
// 600, an offset of (-100, 20) and a share of (0.95, 0.5), the position is (850, 320); X may go
// from 0 to 800 and Y from 40 to 600, so the result is (800, 320).
Vector2 Draggable::PositionFor(Vector2 share, Vector2 canvas, Vector2 offset) {
  const Vector2 position = share * canvas + offset;
  return {Within(position.X, 0, canvas.X + 2 * offset.X), Within(position.Y, 2 * offset.Y, canvas.Y)};
}

void Draggable::Drag(PointerEvent& event) {
  const Vector2 screen = Platform::Get<IScreen>().Size();
  const RectTransform& canvas = _canvas->Rect();
  const Vector2 share(event.Position.X / screen.X, event.Position.Y / screen.Y);
  // PositionFor works in units of the canvas, so the result is scaled before it is set. The X
  // scale serves both axes, which relies on a canvas that is scaled evenly.
  DraggingRectangle->SetPosition(PositionFor(share, canvas.Size(), DragPositionOffset) * canvas.LocalScale().X);
}

void ToggleAndExpand::OnCreated() {
  Press->Clicked +=
      {this, [this] {
         // Read once before the flip, so that the visibility, size and position all follow the
         // same new state.
         const bool isShown = !ObjectToToggle->IsActive();
         ObjectToToggle->SetActive(isShown);
         ObjectToExpand->SetSizeDelta(isShown ? SizeDeltaWhenObjectEnabled : SizeDeltaWhenObjectDisabled);
         ObjectToExpand->SetAnchoredPosition(isShown ? AnchoredPositionWhenEnabled : AnchoredPositionWhenDisabled);
       }};
}

void ToggleEnableComponent::OnCreated() { Switch->Changed += {&*SceneObjectToEnableOrDisable, &GameObject::SetActive}; }

void PersistAcrossScenes::OnCreated() { Owner().GetScene()->KeepAcrossScenes(Owner()); }

// Starts from the current tint, so repeated calls close in on the colour: a frame of 0.1 s covers
// 20% of what is left, and one of 0.5 s or more arrives at once.
void Fade(Text& text, const Color& to, float seconds) { text.SetColor(Lerp(*text.Tint, to, Clamp01(2 * seconds))); }

}  // namespace qs::qa
