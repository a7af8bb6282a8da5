#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

#include "base/object.h"

namespace qs {

// A sound. Samples range from -1 to 1 and channels are interleaved; a frame is one sample of each channel.
class AudioClip : public Object {
 public:
  // Produces the samples while the clip plays. Both callbacks run off the main thread, never at the same time, and not
  // after Destroy has returned.
  struct Stream {
    std::function<void(std::span<float> samples)> Read;
    std::function<void(int frame)> SetPosition;  // seeks to the frame; optional
  };

  AudioClip(std::string name, int channels, int rate, std::vector<float> samples);
  AudioClip(std::string name, int frames, int channels, int rate, Stream stream);

  // Reads a wave file. Returns null if it is invalid.
  static std::shared_ptr<AudioClip> FromWave(std::string name, const std::vector<std::uint8_t>& bytes);

  const std::string& Name() const { return _name; }
  int Frames() const { return _frames; }
  int Channels() const { return _channels; }
  int Rate() const { return _rate; }  // frames a second
  float Length() const { return static_cast<float>(_frames) / static_cast<float>(_rate); }
  bool IsStreamed() const { return _isStreamed; }

  // Reads the samples from `frame` on, padded with silence after the end. Thread-safe.
  void Read(int frame, std::span<float> samples);

  // Silences the clip permanently, even where it is playing.
  void Destroy();
  bool IsDestroyed() const;

 private:
  AudioClip(std::string name, int frames, int channels, int rate, std::vector<float> samples, Stream stream);

  const std::string _name;
  const int _frames;
  const int _channels;
  const int _rate;
  const bool _isStreamed;

  mutable std::mutex _lock;
  std::vector<float> _samples;
  Stream _stream;
  int _nextFrame = 0;  // of the stream
  bool _isDestroyed = false;
};

}  // namespace qs
