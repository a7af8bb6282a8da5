/*
 * Plays one clip at a time through an engine audio source and reports when it has run out. Play
 * takes the ids and the volume from a command, gets an engine clip that decodes on demand, and
 * starts the source. Update, once a frame, notices the end and calls back with the id; Stop ends a
 * playback without that callback. While there is a source, a paused or looping playback doesn't
 * count as done.
 */
#include "client/features/script_rendering/media/impl/sound.h"

#include <utility>

#include "base/format.h"
#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/materials/audio_clip_material.h"
#include "client/features/script_rendering/materials/materials_factory.h"

namespace qs::script_rendering {
namespace {

// The audio thread owns the position: the engine never makes both calls at once, and it asks for another position
// after a pause, for a new lap, and for a replay while the device still plays the end of the last one.
AudioClip::Stream Decode(const std::shared_ptr<AudioClipMaterial>& clip) {
  // Shared by both functions below, so that a new position set by one is seen by the other. It
  // counts single samples, not frames: frame 100 of a stereo clip is position 200.
  const auto position = std::make_shared<std::int64_t>(0);
  return {.Read =
              [clip, position](std::span<float> samples) {
                clip->DecodeSampleRange(*position, samples);
                *position += static_cast<std::int64_t>(samples.size());
              },
          .SetPosition = [channels = clip->Channels(),
                          position](int frame) { *position = std::int64_t{frame} * channels; }};
}

}  // namespace

Sound::Sound(GameObject& root, Callback<std::uint32_t> completionCallback)
    : _completionCallback(std::move(completionCallback)) {
  GameObject& object = root.AddChild("Sound_unassigned");
  object.SetActive(false);
  _engineRef = &object;
  _audioSource = &object.Add<AudioSource>();
  _audioSource->SetEnabled(false);
}

void Sound::SetActive(bool active) {
  _active = active;
  if (_engineRef) _engineRef->SetActive(active);
}

void Sound::Play(const SoundCommand& command, bool masterMute) {
  SetActive(true);
  // Set before the early returns, since Update reports this id even if nothing could be played.
  _id = command.InstanceId;
  _materialId = command.AudioClipHash;
  _looping = command.LoopCount != 0;
  _isPaused = false;
  if (!_audioSource) return;
  _engineRef->SetName(Format("Sound_{0}_{1}", _id, _materialId));
  _audioSource->Clip = GetActiveClip(_materialId);
  SetVolume(command, masterMute);
  if (!_audioSource->Clip) return;  // the next update ends the playback, unless it loops
  _audioSource->Loop = _looping;
  _audioSource->SetEnabled(true);
  _audioSource->Play();
}

std::shared_ptr<AudioClip> Sound::GetActiveClip(std::uint32_t hash) {
  // The engine clip is used again while the hash is the same and the material hasn't been
  // unregistered. A failed lookup leaves the material null, so the next play tries again.
  if (_tessalineClip && _tessalineClip->Hash() == hash) return _engineClip;
  const MaterialsFactory* materials = MaterialsFactory::Instance();
  _tessalineClip = materials ? materials->GetAudioClip(hash) : nullptr;
  _engineClip = nullptr;
  if (_tessalineClip && _tessalineClip->Channels() > 0) {
    _engineClip = Make<AudioClip>(Format("TessalineClip_{0}", hash), _tessalineClip->Cells(),
                                  _tessalineClip->Channels(), _tessalineClip->SampleRate(), Decode(_tessalineClip));
  }
  return _engineClip;
}

void Sound::Stop() {
  // Clears the active flag, so that Update doesn't report this playback.
  SetActive(false);
  if (!_audioSource) return;
  _audioSource->Stop();
  _audioSource->SetEnabled(false);
}

void Sound::Pause() {
  if (!std::exchange(_isPaused, true) && _audioSource) _audioSource->Pause();
}

void Sound::Resume() {
  if (std::exchange(_isPaused, false) && _audioSource) _audioSource->Resume();
}

void Sound::SetVolume(const SoundCommand& command, bool masterMute) {
  _volume = command.Volume;
  SetMute(masterMute);
}

void Sound::SetMute(bool mute) {
  // The volume is kept while muted: 0.8 goes to 0 and later back to 0.8.
  if (_audioSource) _audioSource->Volume = mute ? 0 : _volume;
}

bool Sound::IsDone() const { return !_audioSource || (!_audioSource->IsPlaying() && !_looping && !_isPaused); }

void Sound::Update() {
  if (!_active || !IsDone()) return;
  _completionCallback(_id);
  SetActive(false);
}

void Sound::Dispose() {
  if (_engineClip) _engineClip->Destroy();
  if (_engineRef) Destroy(*_engineRef);
  _engineClip = nullptr;
  _tessalineClip = nullptr;
}

}  // namespace qs::script_rendering
