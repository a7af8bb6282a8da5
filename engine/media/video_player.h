#pragma once

#include <cstdint>
#include <string>

#include "base/event.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/renderer.h"

namespace qs {

// A film, known by what a player has to know of it.
class VideoClip : public DataAsset {
 public:
  Setting<float> Length{"Length"};  // in seconds
  Setting<int> Width{"Width"};
  Setting<int> Height{"Height"};
  Setting<std::string> Source{"Source"};  // the file or address that holds it
};

// Plays a film in place of the target's texture. The client brings no decoder along: without one of the platform's the
// player keeps the time and tells what happens, and the target keeps its look.
class VideoPlayer : public Component {
 public:
  Asset<VideoClip> Clip{"Clip", Presence::Optional};
  Ref<Renderer> Target{"TargetRenderer", Presence::Optional};
  Setting<bool> Loop{"Loop"};
  Setting<bool> PlayOnAwake{"PlayOnAwake"};  // plays when it is enabled

  Event<> Prepared;  // it can begin; in a later frame than Prepare or Play
  Event<> Ended;     // also after each lap

  void Prepare();
  void Play();  // prepares it first where needed
  void Pause();
  void Stop();  // tells nobody
  bool IsPrepared() const { return _state >= State::Ready; }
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
