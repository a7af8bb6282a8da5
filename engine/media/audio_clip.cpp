/*
 * Holds a sound either as samples in memory or as callbacks that produce them, and serves both
 * through one Read. The public constructors and FromWave end in the private constructor, which
 * checks the numbers. One lock covers the samples, the callbacks and the stream position. The
 * callbacks run with that lock held, so they must not call Read, Destroy or IsDestroyed on their
 * own clip.
 */
#include "engine/media/audio_clip.h"

#include <SDL_audio.h>

#include <algorithm>

#include "base/exception.h"
#include "engine/assets/asset_stand_in.h"

namespace qs {
namespace {

const bool kHasStandIn = UseAssetStandIn(TypeKey::Of<AudioClip>(), [](const std::string& name) {
  constexpr int kRate = 8000;
  return Make<AudioClip>(name, 1, kRate, std::vector<float>(kRate));  // a second of silence
});

}  // namespace

// Members are initialised in the order of their declaration, so _isStreamed looks at the stream
// before it is moved away. The message uses _name because name has been moved from by then.
AudioClip::AudioClip(std::string name, int frames, int channels, int rate, std::vector<float> samples, Stream stream)
    : _name(std::move(name)),
      _frames(frames),
      _channels(channels),
      _rate(rate),
      _isStreamed(stream.Read != nullptr),
      _samples(std::move(samples)),
      _stream(std::move(stream)) {
  if (frames < 0 || channels < 1 || rate < 1) {
    throw ArgumentOutOfRangeException("The sound " + _name + " can't have " + std::to_string(frames) + " frames of " +
                                      std::to_string(channels) + " channels at a rate of " + std::to_string(rate) +
                                      ".");
  }
}

AudioClip::AudioClip(std::string name, int channels, int rate, std::vector<float> samples)
    : AudioClip(std::move(name), static_cast<int>(samples.size()) / std::max(channels, 1), channels, rate,
                std::move(samples), {}) {}

AudioClip::AudioClip(std::string name, int frames, int channels, int rate, Stream stream)
    : AudioClip(std::move(name), frames, channels, rate, {}, std::move(stream)) {}

std::shared_ptr<AudioClip> AudioClip::FromWave(std::string name, const std::vector<std::uint8_t>& bytes) {
  SDL_AudioSpec spec;
  Uint8* buffer = nullptr;
  Uint32 size = 0;
  if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &spec, &buffer, &size)) {
    return nullptr;
  }
  const std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> loaded(buffer, SDL_FreeWAV);

  SDL_AudioCVT conversion;
  // Only the sample format changes; channels and rate stay those of the file.
  if (SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_F32SYS, spec.channels, spec.freq) <
      0) {
    return nullptr;
  }
  // SDL converts in place, so the buffer needs room for the largest intermediate size. The extra
  // float makes up for the division rounding down: 7 bytes with a len_mult of 1 get 2 floats, not
  // 1.
  std::vector<float> samples(
      static_cast<std::size_t>(size) * static_cast<std::size_t>(conversion.len_mult) / sizeof(float) + 1);
  conversion.buf = reinterpret_cast<Uint8*>(samples.data());
  conversion.len = static_cast<int>(size);
  std::copy(buffer, buffer + size, conversion.buf);
  int length = conversion.len;
  if (conversion.needed) {
    if (SDL_ConvertAudio(&conversion) != 0) return nullptr;
    length = conversion.len_cvt;
  }
  samples.resize(static_cast<std::size_t>(length) / sizeof(float));
  return Make<AudioClip>(std::move(name), spec.channels, spec.freq, std::move(samples));
}

void AudioClip::Read(int frame, std::span<float> samples) {
  std::fill(samples.begin(), samples.end(), 0.0f);
  const std::lock_guard lock(_lock);
  if (_isDestroyed || frame < 0 || frame >= _frames) return;
  const auto channels = static_cast<std::size_t>(_channels);
  // Whole frames only: at frame 900 of 1000, a mono buffer of 256 takes 100 and keeps 156 zeros.
  const std::size_t count = std::min(samples.size() / channels, static_cast<std::size_t>(_frames - frame));
  samples = samples.first(count * channels);
  if (!_isStreamed) {
    std::copy_n(_samples.begin() + static_cast<std::ptrdiff_t>(frame) * _channels, samples.size(), samples.begin());
    return;
  }
  // A read that follows on from the last one needs no seek; a new lap or a jump does.
  if (frame != _nextFrame && _stream.SetPosition) _stream.SetPosition(frame);
  _nextFrame = frame + static_cast<int>(count);
  _stream.Read(samples);
}

// Taking the lock waits for a running read to finish, so no callback runs after the return.
// Clearing the stream also releases what its callbacks captured.
void AudioClip::Destroy() {
  const std::lock_guard lock(_lock);
  _isDestroyed = true;
  _samples = {};
  _stream = {};
}

bool AudioClip::IsDestroyed() const {
  const std::lock_guard lock(_lock);
  return _isDestroyed;
}

}  // namespace qs
