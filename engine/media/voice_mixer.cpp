/*
 * Mixes the current voices into one stereo buffer by adding them up. SetVoices replaces the list,
 * and Mix then walks it, with a reader and a start delay kept per voice Id from one buffer to the
 * next. Clip frames are interpolated, so a clip's rate may differ from the output's.
 */
#include "engine/media/voice_mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/media/audio_clip.h"

namespace qs {

float VoiceMixer::Reader::At(AudioClip& clip, int frame, int channel) {
  constexpr int kFrames = 1024;
  const auto holds = [&](const Block& block) { return frame >= block.First && frame < block.First + block.Count; };
  const auto channels = static_cast<std::size_t>(clip.Channels());
  auto block = std::find_if(_blocks.begin(), _blocks.end(), holds);
  if (block == _blocks.end()) {
    // The older block is replaced, so the previous one stays for interpolating across the border,
    // such as between frames 1023 and 1024.
    _newest = 1 - _newest;
    block = _blocks.begin() + _newest;
    block->First = frame;
    block->Count = std::min(kFrames, clip.Frames() - frame);
    block->Samples.resize(static_cast<std::size_t>(block->Count) * channels);
    clip.Read(frame, block->Samples);
  }
  return block->Samples[static_cast<std::size_t>(frame - block->First) * channels + static_cast<std::size_t>(channel)];
}

void VoiceMixer::SetVoices(std::vector<Voice> voices) {
  _voices = std::move(voices);
  // An Id that comes back later starts with a fresh reader and delay.
  std::erase_if(_playing, [&](const auto& playing) {
    return std::none_of(_voices.begin(), _voices.end(), [&](const Voice& each) { return each.Id == playing.first; });
  });
}

void VoiceMixer::Mix(double time, int rate, std::span<float> pairs) {
  std::fill(pairs.begin(), pairs.end(), 0.0f);
  for (const Voice& each : _voices) Add(each, _playing[each.Id], time, rate, pairs);
}

void VoiceMixer::Add(const Voice& voice, Playing& playing, double time, int rate, std::span<float> pairs) {
  AudioClip& clip = *voice.Clip;
  const int frames = clip.Frames();
  if (frames == 0) return;
  const int right = clip.Channels() > 1 ? 1 : 0;
  for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
    const double now = time + static_cast<double>(i / 2) / rate;
    if (now < voice.StartTime) continue;
    // A voice that reached the device late is delayed, so that its beginning is not cut off.
    if (!playing.Delay) playing.Delay = i == 0 ? now - voice.StartTime : 0;
    // Only a voice that is already due at the buffer's first pair gets a delay; one that starts
    // within the buffer is on time.
    double position = voice.PositionAt(now - *playing.Delay) * clip.Rate();
    // The remainder of a negative position is negative, so it is shifted: -1 of 10 frames becomes
    // 9.
    if (voice.Loops) position = std::fmod(std::fmod(position, frames) + frames, frames);
    if (position >= frames) return;
    if (position < 0) continue;
    const int frame = static_cast<int>(position);
    const auto share = static_cast<float>(position - frame);
    // Without a loop the last frame fades towards silence instead of reading past the end.
    const bool hasNext = frame + 1 < frames || voice.Loops;
    const auto between = [&](int channel) {
      const float from = playing.Clip.At(clip, frame, channel);
      if (share == 0) return from;
      return std::lerp(from, hasNext ? playing.Clip.At(clip, (frame + 1) % frames, channel) : 0, share);
    };
    pairs[i] += voice.Volume * between(0);
    pairs[i + 1] += voice.Volume * between(right);
  }
}

}  // namespace qs
