/*
 * Connects a clip's tracks to properties of real objects, then applies their curves and finds the
 * events that fall in a span of time. The constructor looks up the objects once and groups tracks
 * by property, so Sample writes each property once. EventsBetween needs only the clip, not the
 * bound objects.
 */
#include "engine/motion/bound_clip.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/scene/template_scope.h"

namespace qs {
namespace {

// Splits off the channel: "Image.Color.A" is the fourth number of "Image.Color".
float Vector4::* TakePart(std::string_view& property) {
  // Without a channel suffix the whole name is the property, and its only number is X.
  if (property.size() < 2 || property[property.size() - 2] != '.') return &Vector4::X;
  const char part = property.back();
  property.remove_suffix(2);
  switch (part) {
    case 'X':
    case 'R':
      return &Vector4::X;
    case 'Y':
    case 'G':
      return &Vector4::Y;
    case 'Z':
    case 'B':
      return &Vector4::Z;
    case 'W':
    case 'A':
      return &Vector4::W;
    default:
      throw TemplateException("there is no part " + std::string(1, part) + " of " + std::string(property));
  }
}

}  // namespace

BoundClip::BoundClip(std::shared_ptr<const AnimationClip> clip, GameObject& root) : _clip(std::move(clip)) {
  std::vector<std::pair<GameObject*, std::string_view>> bound;
  for (const AnimationClip::Track& track : _clip->Tracks) {
    GameObject* object = track.Object.empty() ? &root : root.FindChild(track.Object);
    if (!object) continue;
    std::string_view property = track.Property;
    const auto part = TakePart(property);
    const std::pair place(object, property);
    const auto found = std::find(bound.begin(), bound.end(), place);
    // bound and _changes grow together, so an index into one fits the other. "Image.Color.R" and
    // "Image.Color.A" thus share one change with two parts.
    const std::size_t index = static_cast<std::size_t>(found - bound.begin());
    if (found == bound.end()) {
      _changes.push_back({AnimatedProperty(*object, property), {}});
      bound.push_back(place);
    }
    _changes[index].Parts.emplace_back(part, &track.Values);
  }
}

void BoundClip::Sample(double seconds) const {
  const double length = _clip->Length;
  // Only times beyond the length wrap. With a length of 2, time 2 still shows the last values and
  // 5 shows those at 1.
  if (_clip->Loops && length > 0 && seconds > length) seconds = std::fmod(seconds, length);
  const auto time = static_cast<float>(std::clamp(seconds, 0.0, length));
  for (const Change& change : _changes) {
    if (!change.Property.IsAlive()) continue;
    // Starts from the current value, so channels without a track keep theirs.
    Vector4 value = change.Property.Get();
    for (const auto& [part, curve] : change.Parts) value.*part = curve->Evaluate(time);
    change.Property.Set(value);
  }
}

std::vector<const AnimationClip::Event*> BoundClip::EventsBetween(double after, double until) const {
  std::vector<const AnimationClip::Event*> events;
  if (_clip->Events.empty()) return events;
  const double length = _clip->Length;
  const bool isRepeated = _clip->Loops && length > 0;
  // Starts at the pass that contains after. With a length of 2 and the span (3, 5], passes start
  // at 2 and 4, so an event at 0.5 is found once, at 4.5.
  for (double start = isRepeated ? std::floor(std::max(after, 0.0) / length) * length : 0; start <= until;
       start += length) {
    for (const AnimationClip::Event& each : _clip->Events) {
      if (start + each.Time > after && start + each.Time <= until) events.push_back(&each);
    }
    if (!isRepeated) break;
  }
  return events;
}

}  // namespace qs
