#pragma once

#include <vector>

namespace qs {

class Json;

// A value over time, drawn through keys. A new one runs straight from (0, 0) to (1, 1).
class Curve {
 public:
  struct Key {
    float Time = 0;
    float Value = 0;
    float InTangent = 0;  // the slope at which the curve arrives; infinite for a step
    float OutTangent = 0;

    friend bool operator==(const Key&, const Key&) = default;
  };

  // How the curve continues before the first key and after the last one.
  enum class Wrap { Clamp, Loop, PingPong };

  Curve() : Curve(Line({{0, 0}, {1, 1}})) {}
  // The keys may be in any order.
  explicit Curve(std::vector<Key> keys, Wrap before = Wrap::Clamp, Wrap after = Wrap::Clamp);
  // Joins the keys with straight lines, ignoring their tangents.
  static Curve Line(std::vector<Key> keys);
  static Curve Constant(float value) { return Curve({{0, value}}); }

  // Returns 0 if the curve has no keys.
  float Evaluate(float time) const;

  const std::vector<Key>& Keys() const { return _keys; }
  float EndTime() const { return _keys.empty() ? 0 : _keys.back().Time; }

  friend bool operator==(const Curve&, const Curve&) = default;

 private:
  float WrapTime(float time) const;

  std::vector<Key> _keys;
  Wrap _before = Wrap::Clamp;
  Wrap _after = Wrap::Clamp;
};

// A list of keys, or {"keys": [...], "before": "Loop", "after": "PingPong"}. A key is [time, value], joined to its
// neighbours by straight lines, or [time, value, slope] or [time, value, slope before, slope after].
void ReadSetting(const Json& json, Curve& value);

}  // namespace qs
