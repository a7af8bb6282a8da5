#pragma once

#include <cstdint>
#include <string>

#include "base/event.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/renderer.h"

namespace qs {

// The metadata that a player needs about a video.
class VideoClip : public DataAsset {
 public:
  Setting<float> Length{"Length"};  // in seconds
  Setting<int> Width{"Width"};
  Setting<int> Height{"Height"};
  Setting<std::string> Source{"Source"};  // the file or address that holds it
};

// Keeps the time of a video and raises its events. Nothing decodes the pictures, so the target is unchanged.
class VideoPlayer : public Component {
 public:
  Asset<VideoClip> Clip{"Clip", Presence::Optional};
  Ref<Renderer> Target{"TargetRenderer", Presence::Optional};
  Setting<bool> Loop{"Loop"};
  Setting<bool> PlayOnAwake{"PlayOnAwake"};  // plays when it is enabled

  Event<> Prepared;  // raised when playback can begin, in a later frame than Prepare or Play
  Event<> Ended;     // also raised after each loop

  void Prepare();
  void Play();  // prepares it first where needed
  void Pause();
  void Stop();  // raises no event
  bool IsPlaying() const { return _plays; }
  double Position() const { return _position; }  // in seconds

  void OnEnabled() override;
  void OnUpdate(float seconds) override;
  void OnDisabled() override { Stop(); }

 private:
  enum class State { Idle, Preparing, Ready };

  State _state = State::Idle;
  std::int64_t _askedInFrame = 0;
  bool _plays = false;
  double _position = 0;
};

}  // namespace qs
