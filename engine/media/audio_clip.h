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

// A sound. Its samples lie from -1 to 1, the channels of one moment side by side; such a moment is a frame.
class AudioClip : public Object {
 public:
  // Makes the samples while the clip plays. Both are called off the main thread, never at the same time, and not after
  // Destroy has returned.
  struct Stream {
    std::function<void(std::span<float> samples)> Read;
    std::function<void(int frame)> SetPosition;  // the next samples are wanted from there; may be empty
  };

  AudioClip(std::string name, int channels, int rate, std::vector<float> samples);
  AudioClip(std::string name, int frames, int channels, int rate, Stream stream);

  // A wave file; none when it can't be read.
  static std::shared_ptr<AudioClip> FromWave(std::string name, const std::vector<std::uint8_t>& bytes);

  const std::string& Name() const { return _name; }
  int Frames() const { return _frames; }
  int Channels() const { return _channels; }
  int Rate() const { return _rate; }  // frames a second
  float Length() const { return static_cast<float>(_frames) / static_cast<float>(_rate); }
  bool IsStreamed() const { return _isStreamed; }

  // On any thread: the samples from a frame on, and silence beyond the end.
  void Read(int frame, std::span<float> samples);

  // Nobody hears it from now on.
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
