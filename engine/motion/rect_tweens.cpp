/*
 * Builds the tweens of a rectangle's position, size, scale and rotation. Most pair a getter with a
 * setter and leave the rest to the shared value tween. Angles, spins and punches have classes of
 * their own, as their values need more than plain interpolation between a start and an end. Spin
 * and punch animate a helper value and apply it to an origin that they read when they begin.
 */
#include "engine/motion/rect_tweens.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/motion/value_tween.h"

namespace qs {
namespace {

using detail::ValueTween;

// Creates a tween of the given class for the rectangle, starts it and makes the rectangle its
// target.
template <class Kind, class... Args>
Tween Begin(RectTransform& rect, Args&&... args) {
  return detail::BeginTween(std::make_shared<Kind>(rect, std::forward<Args>(args)...)).SetTarget(rect);
}

// The result lies between -180 and 180. From 350 to 10 it is 20, not -340.
float ShortestWay(float from, float to) { return std::remainder(to - from, 360.0f); }

// Interpolates the three Euler angles separately.
class AngleTween : public ValueTween<Vector3> {
 public:
  using Get = Vector3 (RectTransform::*)() const;
  using Set = void (RectTransform::*)(Vector3);

  AngleTween(RectTransform& rect, Get get, Set set, Vector3 to, float seconds, Turn turn)
      : ValueTween([&rect, get] { return (rect.*get)(); }, [&rect, set](Vector3 angles) { (rect.*set)(angles); }, {},
                   to, seconds),
        _turn(turn) {}

 protected:
  // The shortest way may end outside the usual circle: from 350 to 10 it aims at 370, so that
  // plain interpolation passes through 360.
  Vector3 Aim(const Vector3& from, const Vector3& to) const override {
    if (_turn == Turn::Full) return to;
    return from + Vector3(ShortestWay(from.X, to.X), ShortestWay(from.Y, to.Y), ShortestWay(from.Z, to.Z));
  }

 private:
  Turn _turn;
};

// Animates angles that start at zero and turns the original rotation by them. A spin of 720
// degrees thus makes two full turns, which interpolating between two orientations would lose.
class SpinTween : public ValueTween<Vector3> {
 public:
  SpinTween(RectTransform& rect, Vector3 degrees, float seconds)
      : ValueTween([] { return Vector3(); }, [this](Vector3 spun) { Show(spun); }, {}, degrees, seconds), _rect(rect) {}

 protected:
  void Begin() override {
    // Stored before the base class begins, so that whatever is shown from then on builds on this
    // rotation.
    _origin = _rect.LocalRotation();
    ValueTween::Begin();
  }

 private:
  using ValueTween::Show;
  // The spin stands on the right of the product, which turns the object about its own axes.
  // Swapping the two would use the parent's axes.
  void Show(Vector3 spun) { _rect.SetLocalRotation(_origin * Quaternion::Euler(spun)); }

  RectTransform& _rect;
  Quaternion _origin;
};

// Animates the share of time from 0 to 1 and derives a fading sine wave from it, which is added to
// the original scale.
class PunchTween : public ValueTween<float> {
 public:
  PunchTween(RectTransform& rect, Vector3 punch, float seconds, int vibrato, float elasticity)
      : ValueTween([] { return 0.0f; }, [this](float share) { Show(share); }, 0, 1, seconds),
        _rect(rect),
        _punch(punch),
        _swings(std::max(1.0, std::round(vibrato * Duration))),
        _elasticity(Clamp01(elasticity)) {
    // Any other easing would space the swings unevenly.
    Shape = Easing::Linear;
  }

 protected:
  void Begin() override {
    _origin = _rect.LocalScale();
    ValueTween::Begin();
  }

 private:
  using ValueTween::Show;
  void Show(float share) {
    // With one swing, share 0.25 gives 0.75 of the punch. Share 0.75 gives -0.25, which an
    // elasticity of 0.5 halves to -0.125. At share 1 the first factor is 0, so the scale rests
    // exactly at its origin.
    const double swing = (1 - share) * std::sin(share * _swings * 2 * std::numbers::pi);
    _rect.SetLocalScale(_origin + _punch * static_cast<float>(swing > 0 ? swing : swing * _elasticity));
  }

  RectTransform& _rect;
  Vector3 _origin;
  Vector3 _punch;
  double _swings;
  float _elasticity;
};

}  // namespace

Tween TweenPosition(RectTransform& rect, Vector3 to, float seconds) {
  return TweenProperty(rect, &RectTransform::Position, &RectTransform::SetPosition, to, seconds);
}
Tween TweenLocalPosition(RectTransform& rect, Vector3 to, float seconds) {
  return TweenProperty(rect, &RectTransform::LocalPosition, &RectTransform::SetLocalPosition, to, seconds);
}
Tween TweenAnchoredPosition(RectTransform& rect, Vector2 to, float seconds) {
  return TweenProperty(rect, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition, to, seconds);
}
Tween TweenAnchoredPosition3D(RectTransform& rect, Vector3 to, float seconds) {
  return TweenProperty(rect, &RectTransform::AnchoredPosition3D, &RectTransform::SetAnchoredPosition3D, to, seconds);
}
Tween TweenSizeDelta(RectTransform& rect, Vector2 to, float seconds) {
  return TweenProperty(rect, &RectTransform::SizeDelta, &RectTransform::SetSizeDelta, to, seconds);
}
Tween TweenScale(RectTransform& rect, Vector3 to, float seconds) {
  return TweenProperty(rect, &RectTransform::LocalScale, &RectTransform::SetLocalScale, to, seconds);
}
Tween TweenScale(RectTransform& rect, float to, float seconds) { return TweenScale(rect, {to, to, to}, seconds); }

Tween TweenPath(RectTransform& rect, std::function<Vector3(float)> path, float seconds) {
  // The closure owns the path but only refers to the rectangle.
  return TweenValue(0.0f, 1.0f, seconds,
                    [&rect, path = std::move(path)](float share) { rect.SetPosition(path(share)); })
      .SetTarget(rect);
}

Tween TweenRotation(RectTransform& rect, Vector3 degrees, float seconds, Turn turn) {
  // The getter and setter must belong to the same space; this pair works in the world, the one in
  // TweenLocalRotation relative to the parent.
  return Begin<AngleTween>(rect, &RectTransform::Euler, &RectTransform::SetEuler, degrees, seconds, turn);
}
Tween TweenRotation(RectTransform& rect, Quaternion to, float seconds) {
  return TweenProperty(rect, &RectTransform::Rotation, &RectTransform::SetRotation, to, seconds);
}
Tween TweenLocalRotation(RectTransform& rect, Vector3 degrees, float seconds, Turn turn) {
  return Begin<AngleTween>(rect, &RectTransform::LocalEuler, &RectTransform::SetLocalEuler, degrees, seconds, turn);
}
Tween TweenLocalRotation(RectTransform& rect, Quaternion to, float seconds) {
  return TweenProperty(rect, &RectTransform::LocalRotation, &RectTransform::SetLocalRotation, to, seconds);
}
Tween TweenSpin(RectTransform& rect, Vector3 degrees, float seconds) {
  return Begin<SpinTween>(rect, degrees, seconds);
}

Tween TweenPunchScale(RectTransform& rect, Vector3 punch, float seconds, int vibrato, float elasticity) {
  return Begin<PunchTween>(rect, punch, seconds, vibrato, elasticity);
}

}  // namespace qs
