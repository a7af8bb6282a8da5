/*
 * Evaluates colour and opacity along two separate lists of keys and reads both from JSON. The
 * constructor sorts each list by time, which the binary search in At needs. Evaluate looks up the
 * two lists independently and joins the results, with defaults for an empty list.
 */
#include "engine/motion/gradient.h"

#include <algorithm>
#include <string>

#include "engine/motion/named_member.h"
#include "engine/scene/setting_values.h"

namespace qs {
namespace {

template <class Key>
void Sort(std::vector<Key>& keys) {
  // A stable sort keeps keys of equal time in their given order, so such a pair makes a hard edge
  // from the first value to the second.
  std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.Time < b.Time; });
}

// Needs a sorted list with at least one key; Evaluate checks for the empty one.
template <class Key>
auto At(const std::vector<Key>& keys, float time, Gradient::Mode mode) {
  const auto next =
      std::lower_bound(keys.begin(), keys.end(), time, [](const Key& key, float at) { return key.Time < at; });
  if (next == keys.end()) return keys.back().Value;
  // With Steps and keys at 0.3 and 0.6, time 0.4 takes the value at 0.6, while exactly 0.3 takes
  // its own.
  if (next == keys.begin() || mode == Gradient::Mode::Steps) return next->Value;
  const Key& from = *(next - 1);
  // The divisor is above 0, as the earlier key lies strictly before the time and the next one at
  // or after it.
  return Lerp(from.Value, next->Value, (time - from.Time) / (next->Time - from.Time));
}

std::vector<std::vector<float>> ReadKeys(const Json& json, std::size_t count) {
  std::vector<std::vector<float>> keys;
  // Null leaves the list empty, so a section can be left out without an error.
  if (!json.IsNull()) ReadSetting(json, keys);
  for (const auto& key : keys) {
    if (key.size() == count) continue;
    throw TemplateException("a key of this gradient has " + std::to_string(count) + " numbers, got " + json.ToString());
  }
  return keys;
}

}  // namespace

Gradient::Gradient(std::vector<ColorKey> colors, std::vector<AlphaKey> alphas, Mode mode)
    : _colors(std::move(colors)), _alphas(std::move(alphas)), _mode(mode) {
  Sort(_colors);
  Sort(_alphas);
}

Color Gradient::Evaluate(float time) const {
  const Color color = _colors.empty() ? Color() : At(_colors, time, _mode);
  return color.WithAlpha(_alphas.empty() ? 1 : At(_alphas, time, _mode));
}

void ReadSetting(const Json& json, Gradient& value) {
  if (!json.IsObject()) throw TemplateException("expected a gradient, got " + json.ToString());
  std::vector<Gradient::ColorKey> colors;
  for (const auto& key : ReadKeys(json["colors"], 4)) colors.push_back({key[0], {key[1], key[2], key[3]}});
  std::vector<Gradient::AlphaKey> alphas;
  for (const auto& key : ReadKeys(json["alphas"], 2)) alphas.push_back({key[0], key[1]});
  const Json& mode = json["mode"];
  value = Gradient(std::move(colors), std::move(alphas),
                   mode.IsNull() ? Gradient::Mode::Blend : ReadMember(mode, Gradient::Mode::Steps));
}

}  // namespace qs
