#include "engine/motion/animation_clip.h"

#include <algorithm>

#include "engine/assets/asset_kind.h"
#include "engine/assets/asset_stand_in.h"
#include "engine/assets/json_members.h"
#include "engine/scene/template_scope.h"

namespace qs {
namespace {

constexpr float kShortestLoop = 0.001f;  // a lower limit, since every loop fires the clip's events

AnimationClip::Track ReadTrack(const std::string& place, const Json& values) {
  const auto colon = place.find(':');
  AnimationClip::Track track;
  // "Panel/Icon:Image.Color.A" splits into the object Panel/Icon and the property Image.Color.A;
  // without a colon the object stays empty.
  track.Property = colon == std::string::npos ? place : place.substr(colon + 1);
  if (colon != std::string::npos) track.Object = place.substr(0, colon);
  ReadSetting(values, track.Values);
  return track;
}

AnimationClip::Event ReadEvent(const Json& json) {
  CheckMembers(json, {"time", "call", "with"});
  AnimationClip::Event event;
  ReadSetting(json["time"], event.Time);
  ReadSetting(json["call"], event.Operation);
  ReadSetting(json["with"], event.With);
  return event;
}

const bool kClipIsKnown = AssetKind::Register(
    {"clip", {".anim"}, [](const AssetSource& source) { return ReadClip(source.ReadJson(), source.Name); }});

const bool kHasStandIn = UseAssetStandIn(TypeKey::Of<AnimationClip>(), [](const std::string& name) {
  auto clip = Make<AnimationClip>();
  clip->Name = name;
  return clip;
});

}  // namespace

std::shared_ptr<AnimationClip> ReadClip(const Json& json, std::string name) {
  CheckMembers(json, {"length", "loops", "tracks", "events"});
  auto clip = Make<AnimationClip>();
  clip->Name = std::move(name);
  // Starts from zero, as the default of one second would win over a last key at 0.5.
  clip->Length = 0;
  ReadMap(json, "tracks", [&](const std::string& place, const Json& values) {
    clip->Tracks.push_back(ReadTrack(place, values));
    clip->Length = std::max(clip->Length, clip->Tracks.back().Values.EndTime());
  });
  ReadList(json, "events", [&](const Json& each) {
    clip->Events.push_back(ReadEvent(each));
    clip->Length = std::max(clip->Length, clip->Events.back().Time);
  });
  // A stable sort keeps events with equal times in the order of the file.
  std::stable_sort(clip->Events.begin(), clip->Events.end(),
                   [](const auto& a, const auto& b) { return a.Time < b.Time; });
  // Read after the tracks and events, so a given length overrides the one derived from them, even
  // if it is shorter.
  ReadMember(json, "length", clip->Length);
  ReadMember(json, "loops", clip->Loops);
  if (clip->Length < 0) throw TemplateException("a clip cannot be shorter than nothing");
  // A loop of zero length is let through, while one of 0.0005 is refused.
  if (clip->Loops && clip->Length > 0 && clip->Length < kShortestLoop) {
    throw TemplateException("a clip that loops needs a millisecond at least");
  }
  return clip;
}

}  // namespace qs
