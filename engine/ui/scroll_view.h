#pragma once

#include "engine/input/pointer_handlers.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "engine/ui/scrollbar.h"

namespace qs {

enum class MovementType {
  Unrestricted,
  Elastic,  // may be pulled past an edge, and springs back
  Clamped,
};

// Moves its content behind its viewport: by drags, by the wheel and by its scroll bars. After a drag the content keeps
// moving by inertia. It uses real time and ignores the time scale.
class ScrollView : public Component,
                   public IInitializePotentialDragHandler,
                   public IBeginDragHandler,
                   public IDragHandler,
                   public IEndDragHandler,
                   public IScrollHandler {
 public:
  Event<Vector2> ValueChanged;  // the normalised position, in each frame in which something moved

  Ref<RectTransform> Content{"Content"};
  Ref<RectTransform> Viewport{"Viewport", Presence::Optional};  // null means its own rectangle
  Setting<bool> Horizontal{"Horizontal", true};
  Setting<bool> Vertical{"Vertical", true};
  Setting<MovementType> Movement{"Movement", MovementType::Elastic};
  Setting<float> Elasticity{"Elasticity", 0.1f};  // roughly the seconds it takes to spring back
  Setting<bool> Inertia{"Inertia", true};
  Setting<float> DecelerationRate{"DecelerationRate", 0.135f};  // the fraction of speed left after one second
  Setting<float> ScrollSensitivity{"ScrollSensitivity", 1};

  // Scroll bars may be detached and attached at any time. An auto-hiding bar is hidden while the content fits the view.
  Ref<Scrollbar> HorizontalScrollbar{"HorizontalScrollbar", Presence::Optional};
  Ref<Scrollbar> VerticalScrollbar{"VerticalScrollbar", Presence::Optional};
  Setting<bool> HidesScrollbars{"HidesScrollbars"};

  // The rectangle behind which the content moves.
  const RectTransform& View() const { return Viewport ? *Viewport : Rect(); }

  Vector2 Velocity;  // units a second
  void StopMovement() { Velocity = {}; }

  // Whether the content is being dragged, or was moved by the wheel in this frame.
  bool IsDragging() const { return _isDragged || _isScrolled; }

  // 0 shows the content's left or bottom end, 1 the other one.
  Vector2 NormalizedPosition() const {
    return {NormalizedPosition(Axis::Horizontal), NormalizedPosition(Axis::Vertical)};
  }
  float NormalizedPosition(Axis axis) const;
  void SetNormalizedPosition(Vector2 position);
  virtual void SetNormalizedPosition(Axis axis, float position);

  // Ignores the coordinate of an axis that does not scroll.
  virtual void SetContentAnchoredPosition(Vector2 position);

  // For content that has changed in front of what the player sees. A drag or a glide goes on from the new position.
  void ShiftContent(Vector2 by);

  void OnEnabled() override { _isLaidOut = false; }
  void OnDisabled() override;
  void OnLateUpdate() override;
  void OnInitializePotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

 protected:
  // Runs pending layout before the content is first measured after the view appears.
  virtual void EnsureLayout() const;

 private:
  struct Bounds {
    Vector2 Min;
    Vector2 Max;
    Vector2 Size() const { return Max - Min; }
  };

  bool IsScrollable() const { return IsLive() && Content; }
  Bounds ViewBounds() const;
  Bounds ContentBounds() const;
  // The correction that would bring the content back within the edges after a move by `delta`.
  Vector2 OffsetAfter(Vector2 delta) const;

  void Move(float seconds);
  void MeasureVelocity(float seconds);
  void NoteChange();
  const Ref<Scrollbar>& BarOf(Axis axis) const;
  void FollowBar(Axis axis);
  void ShowOnBar(Axis axis);

  struct Seen {
    Vector2 Position;
    Bounds Content;
    Bounds View;
  };
  struct Bar {
    Handle<Scrollbar> Followed;
    float Value = 0;
  };

  Vector2 _pointerStart;
  Vector2 _contentStart;
  Seen _seen;
  Bar _bars[2];
  bool _isDragged = false;
  bool _isScrolled = false;
  mutable bool _isLaidOut = false;
};

}  // namespace qs
