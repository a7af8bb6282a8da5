#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/media/audio_output.h"

namespace qs {

// Mixes all voices into samples for an output.
class VoiceMixer {
 public:
  void SetVoices(std::vector<Voice> voices);

  // Fills `pairs` with consecutive stereo samples (left, right), starting at `time`.
  void Mix(double time, int rate, std::span<float> pairs);

 private:
  // Reads a clip forwards in buffered blocks: a stream can't be read twice, and interpolation needs two frames.
  class Reader {
   public:
    float At(AudioClip& clip, int frame, int channel);

   private:
    struct Block {
      int First = 0;
      int Count = 0;
      std::vector<float> Samples;
    };
    std::array<Block, 2> _blocks;
    int _newest = 0;
  };

  struct Playing {
    Reader Clip;
    std::optional<double> Delay;  // unset until the voice starts
  };

  static void Add(const Voice& voice, Playing& playing, double time, int rate, std::span<float> pairs);

  std::vector<Voice> _voices;
  std::unordered_map<std::uint64_t, Playing> _playing;
};

}  // namespace qs
