/*
 * Exports C functions under the names of a sound library, backed by a decoder that does nothing
 * but copy. Encode puts a Sound in front of raw float samples; opening a decoder reads that header
 * back and keeps a pointer to the samples behind it. Each decoding call copies the next piece into
 * the decoder's frame, from where the caller fetches it. Static counters let tests see how many
 * decoders are open and how much was decoded or rewound.
 */
#pragma once

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <cstring>
#include <string>
#include <vector>

#include "engine/testing/device/fake_native.h"

namespace qs::script_rendering {

// Stands in for the native library that decodes the sounds of script games. It only knows what Encode returns.
class FakeSoundDecoder {
 public:
  struct Sound {
    std::int32_t Channels = 1;
    std::int32_t Rate = 44100;
    std::int32_t FrameSize = 1024;  // samples, counting each channel
    std::int32_t Cells = 0;         // samples of one channel
  };

  static void Install(FakeNativeLibraries& libraries) {
    // The plus turns a lambda into a plain function pointer, which works only without captures.
    // State therefore lives in the decoder or in the static counters.
    const auto add = [&](const char* name, auto function) { libraries.Export("VideoDecoder", name, +function); };
    add("audio_openDecoder", [](const void* data, std::int32_t size) -> void* {
      Sound sound;
      // Data shorter than the header gives no decoder and isn't counted as open.
      if (size < static_cast<std::int32_t>(sizeof(sound))) return nullptr;
      std::memcpy(&sound, data, sizeof(sound));
      ++OpenCount;
      // The samples are not copied, so the caller must keep the data until the decoder is closed.
      // Bytes that don't fill a whole float at the end are ignored.
      return new Decoder{sound, static_cast<const char*>(data) + sizeof(sound),
                         (size - static_cast<std::int32_t>(sizeof(sound))) / static_cast<std::int32_t>(sizeof(float))};
    });
    add("audio_closeDecoder", [](void* decoder) {
      --OpenCount;
      delete static_cast<Decoder*>(decoder);
    });
    add("audio_sampleRate", [](void* decoder) { return static_cast<Decoder*>(decoder)->Format.Rate; });
    add("audio_channels", [](void* decoder) { return static_cast<Decoder*>(decoder)->Format.Channels; });
    add("audio_cells", [](void* decoder) { return static_cast<Decoder*>(decoder)->Format.Cells; });
    add("audio_bitDepth", [](void*) { return std::int32_t{32}; });
    add("audio_decodeNextFrame", [](void* decoder) { return static_cast<Decoder*>(decoder)->Next(); });
    // The pointer is valid until the next frame is decoded or the decoder is closed.
    add("audio_getDecodedSamples",
        [](void* decoder, std::int32_t) -> const float* { return static_cast<Decoder*>(decoder)->Frame.data(); });
    add("audio_seekStart", [](void* decoder) {
      ++RewindCount;
      static_cast<Decoder*>(decoder)->Position = 0;
    });
  }

  static std::string Encode(Sound sound, const std::vector<float>& samples) {
    // Six samples in two channels give 3. A number that is already set stays, so a test can
    // announce another length than the data has.
    if (sound.Cells == 0) sound.Cells = static_cast<std::int32_t>(samples.size()) / sound.Channels;
    std::string encoded(reinterpret_cast<const char*>(&sound), sizeof(sound));
    return encoded.append(reinterpret_cast<const char*>(samples.data()), samples.size() * sizeof(float));
  }

  // The counters are shared by all decoders and not reset here, so a test should compare them with
  // their values before.
  static inline std::atomic<int> OpenCount = 0;  // decoders that are not closed yet
  static inline std::atomic<int> FrameCount = 0;
  static inline std::atomic<int> RewindCount = 0;

 private:
  struct Decoder {
    // Returns the number of samples over all channels, and 0 at the end. With 2500 samples and
    // frames of 1024, the calls return 1024, 1024, 452 and 0.
    std::int32_t Next() {
      const std::int32_t size = std::min(Format.FrameSize, Length - Position);
      if (size <= 0) return 0;
      ++FrameCount;
      Frame.resize(static_cast<std::size_t>(size));
      // The samples lie at any address within the caller's bytes, so they are copied as bytes
      // rather than read as floats.
      std::memcpy(Frame.data(), Data + static_cast<std::size_t>(Position) * sizeof(float),
                  Frame.size() * sizeof(float));
      Position += size;
      return size;
    }

    Sound Format;
    const char* Data;  // the caller's
    std::int32_t Length;
    std::int32_t Position = 0;
    std::vector<float> Frame;
  };
};

}  // namespace qs::script_rendering
