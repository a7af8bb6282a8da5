#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "engine/motion/tween.h"
#include "engine/motion/tween_math.h"

namespace qs {

namespace detail {

// Tweens one value. The operations that T must support are in tween_math.h.
template <class T>
class ValueTween : public TweenCore {
 public:
  // Without a getter, it starts at `from`.
  ValueTween(std::function<T()> get, Callback<T> set, T from, T to, double seconds)
      : TweenCore(seconds), _get(std::move(get)), _set(std::move(set)), _from(from), _to(to) {}

  bool IsDead() const override { return TweenCore::IsDead() || _set.IsDead(); }

  void Measure() override {
    if (!std::exchange(IsSpeedBased, false)) return;
    const T from = Start();
    const double way = LengthOf(WayBetween(from, Aim(from, Goal(from))));
    Duration = Duration > 0 ? way / Duration : 0;
  }

  void Continue() override {
    if (!_get) _from = _to;
    if (!std::exchange(IsRelative, true)) _to = WayBetween(_start, _to);
    TweenCore::Continue();
  }

 protected:
  void Begin() override {
    Measure();
    _start = Start();
    _to = Aim(_start, Goal(_start));
    IsRelative = false;
  }

  void Show(Calls) override {
    const double share = ShapedShare() + (Looping == LoopType::Incremental ? Loop() : 0);
    const Callback<T> set = _set;
    set(Blend(_start, _to, share));
  }

  // Lets a subclass adjust the end value once the start value is known.
  virtual T Aim(const T& from, const T& to) const { return to; }

 private:
  T Start() const { return _get ? _get() : _from; }
  T Goal(const T& from) const { return IsRelative ? Follow(from, _to) : _to; }

  std::function<T()> _get;
  Callback<T> _set;
  T _from;
  T _start{};
  T _to;
};

Tween BeginTween(std::shared_ptr<TweenCore> core);

}  // namespace detail

// Tweens between two values and passes each result to `set`.
template <class T>
Tween TweenValue(T from, std::type_identity_t<T> to, float seconds, std::type_identity_t<Callback<T>> set) {
  return detail::BeginTween(
      std::make_shared<detail::ValueTween<T>>(nullptr, std::move(set), std::move(from), std::move(to), seconds));
}

// Tweens a property from the value that it has when the tween starts:
//   TweenTo([this] { return _offset; }, {this, &Reel::SetOffset}, 0.0f, 0.3f);
template <class T>
Tween TweenTo(std::type_identity_t<std::function<T()>> get, std::type_identity_t<Callback<T>> set, T to,
              float seconds) {
  return detail::BeginTween(
      std::make_shared<detail::ValueTween<T>>(std::move(get), std::move(set), T{}, std::move(to), seconds));
}

// The same for a property of an object, which becomes the tween's target:
//   TweenProperty(*Bar, &Slider::Value, &Slider::SetValue, 1.0f, 0.3f);
template <class Target, class Owner, class Value, class Result>
Tween TweenProperty(Target& target, Value (Owner::*get)() const, Result (Owner::*set)(Value),
                    std::remove_cvref_t<Value> to, float seconds) {
  using T = std::remove_cvref_t<Value>;
  return TweenTo<T>([&target, get]() -> T { return (target.*get)(); },
                    [&target, set](T value) { (target.*set)(value); }, std::move(to), seconds)
      .SetTarget(target);
}

}  // namespace qs
