#include "engine/motion/animation_clip.h"

#include <algorithm>

#include "engine/assets/asset_kind.h"
#include "engine/assets/asset_stand_in.h"
#include "engine/scene/setting_values.h"
#include "engine/scene/template_scope.h"

namespace qs {
namespace {

AnimationClip::Track ReadTrack(const std::string& place, const Json& values) {
  const auto colon = place.find(':');
  AnimationClip::Track track;
  track.Property = colon == std::string::npos ? place : place.substr(colon + 1);
  if (colon != std::string::npos) track.Object = place.substr(0, colon);
  try {
    ReadSetting(values, track.Values);
  } catch (const TemplateException& failure) {
    throw TemplateException(place + ": " + failure.Message());
  }
  return track;
}

AnimationClip::Event ReadEvent(const Json& json) {
  AnimationClip::Event event;
  ReadSetting(json["time"], event.Time);
  ReadSetting(json["call"], event.Operation);
  ReadSetting(json["with"], event.With);
  return event;
}

const bool kIsKnown = AssetKind::Register(
    {"clip", {".anim"}, [](const AssetSource& source) { return ReadClip(source.ReadJson(), source.Name); }});

const bool kHasStandIn = UseAssetStandIn(TypeKey::Of<AnimationClip>(), [](const std::string& name) {
  auto clip = Make<AnimationClip>();
  clip->Name = name;
  return clip;
});

}  // namespace

std::shared_ptr<AnimationClip> ReadClip(const Json& json, std::string name) {
  auto clip = Make<AnimationClip>();
  clip->Name = std::move(name);
  clip->Length = 0;
  for (const auto& [place, values] : json["tracks"].Members()) {
    clip->Tracks.push_back(ReadTrack(place, values));
    clip->Length = std::max(clip->Length, clip->Tracks.back().Values.EndTime());
  }
  for (const Json& each : json["events"].Items()) {
    clip->Events.push_back(ReadEvent(each));
    clip->Length = std::max(clip->Length, clip->Events.back().Time);
  }
  std::stable_sort(clip->Events.begin(), clip->Events.end(),
                   [](const auto& a, const auto& b) { return a.Time < b.Time; });
  if (!json["length"].IsNull()) ReadSetting(json["length"], clip->Length);
  if (!json["loops"].IsNull()) ReadSetting(json["loops"], clip->Loops);
  return clip;
}

}  // namespace qs
