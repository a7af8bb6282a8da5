/*
 * Evaluates curves made of cubic pieces between keys and reads them from JSON. The constructor
 * sorts the keys, and the binary search in Evaluate relies on that order. Evaluate first folds the
 * time into the range of the keys, then interpolates between the two keys around it. The reader
 * works out the slopes of straight pieces itself, so evaluation needs no separate case for them.
 */
#include "engine/motion/curve.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/named_member.h"
#include "engine/scene/setting_values.h"

namespace qs {
namespace {

// The cubic through both keys with their slopes.
float Between(const Curve::Key& from, const Curve::Key& to, float time) {
  const float span = to.Time - from.Time;
  // An infinite slope holds the earlier value until the next key. The formula below would turn it
  // into NaN at t = 0.
  if (!std::isfinite(from.OutTangent) || !std::isfinite(to.InTangent)) return from.Value;
  // The span is above 0 here, as Evaluate passes one key at or before the time and one strictly
  // after it.
  const float t = (time - from.Time) / span;
  const float left = 1 - t;
  return left * left * ((1 + 2 * t) * from.Value + t * span * from.OutTangent) +
         t * t * ((3 - 2 * t) * to.Value - left * span * to.InTangent);
}

void Straighten(std::vector<Curve::Key>& keys, std::size_t second) {
  Curve::Key& from = keys[second - 1];
  Curve::Key& to = keys[second];
  // Two keys at the same time form a jump. They get slope 0, which avoids a division by zero.
  from.OutTangent = to.InTangent = to.Time > from.Time ? (to.Value - from.Value) / (to.Time - from.Time) : 0;
}

Curve::Wrap ReadWrap(const Json& json) {
  return json.IsNull() ? Curve::Wrap::Clamp : ReadMember(json, Curve::Wrap::PingPong);
}

}  // namespace

Curve::Curve(std::vector<Key> keys, Wrap before, Wrap after) : _keys(std::move(keys)), _before(before), _after(after) {
  std::stable_sort(_keys.begin(), _keys.end(), [](const Key& a, const Key& b) { return a.Time < b.Time; });
}

Curve Curve::Line(std::vector<Key> keys) {
  Curve line(std::move(keys));
  for (std::size_t i = 1; i < line._keys.size(); ++i) Straighten(line._keys, i);
  return line;
}

float Curve::Evaluate(float time) const {
  if (_keys.empty()) return 0;
  time = WrapTime(time);
  const auto next =
      std::upper_bound(_keys.begin(), _keys.end(), time, [](float at, const Key& key) { return at < key.Time; });
  if (next == _keys.begin()) return _keys.front().Value;
  if (next == _keys.end()) return _keys.back().Value;
  return Between(*(next - 1), *next, time);
}

float Curve::WrapTime(float time) const {
  const float start = _keys.front().Time;
  const float span = _keys.back().Time - start;
  // The end itself counts as inside, so a loop shows its last key at that moment and not its
  // first.
  const bool isInside = time >= start && time <= start + span;
  const Wrap wrap = time < start ? _before : _after;
  if (isInside || wrap == Wrap::Clamp || span <= 0) return time;
  // With keys from 0 to 2 and PingPong, time 2.5 gives pass 1 with 0.5 passed, which runs backward
  // and yields 1.5. Time -0.5 gives pass -1 with 1.5 passed and yields 0.5.
  const float passes = std::floor((time - start) / span);
  const float passed = std::clamp(time - start - passes * span, 0.0f, span);
  const bool isBackward = wrap == Wrap::PingPong && std::fmod(passes, 2.0f) != 0;
  return isBackward ? start + span - passed : start + passed;
}

void ReadSetting(const Json& json, Curve& value) {
  const bool isPlain = json.IsArray();
  const Json& items = isPlain ? json : json["keys"];
  if (!items.IsArray()) throw TemplateException("expected the keys of a curve, got " + json.ToString());

  std::vector<Curve::Key> keys;
  std::vector<bool> isStraight;
  for (const Json& item : items.Items()) {
    std::vector<float> numbers;
    ReadSetting(item, numbers);
    if (numbers.size() < 2 || numbers.size() > 4) {
      throw TemplateException("a key of a curve has 2 to 4 numbers, got " + item.ToString());
    }
    if (!keys.empty() && numbers[0] < keys.back().Time) {
      throw TemplateException("the keys of a curve must follow each other in time, got " + json.ToString());
    }
    isStraight.push_back(numbers.size() == 2);
    // Three numbers use the one slope on both sides. Two numbers get zeros, which Straighten
    // replaces wherever there is a neighbour.
    numbers.resize(4, numbers.size() == 3 ? numbers[2] : 0);
    keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
  }
  for (std::size_t i = 1; i < keys.size(); ++i) {
    // Straighten overwrites the slopes on both sides of the piece, so copies are taken first and
    // the slopes that were given are put back.
    const Curve::Key from = keys[i - 1], to = keys[i];
    Straighten(keys, i);
    if (!isStraight[i - 1]) keys[i - 1].OutTangent = from.OutTangent;
    if (!isStraight[i]) keys[i].InTangent = to.InTangent;
  }
  value = isPlain ? Curve(std::move(keys)) : Curve(std::move(keys), ReadWrap(json["before"]), ReadWrap(json["after"]));
}

}  // namespace qs
