#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/media/audio_output.h"

namespace qs {

// Adds up what all voices sound like at some moment, for an output to play.
class VoiceMixer {
 public:
  void SetVoices(std::vector<Voice> voices);

  // Fills pairs of samples, left and right, that follow each other from `time` on.
  void Mix(double time, int rate, std::span<float> pairs);

 private:
  // Reads a clip forwards, block by block: a stream can't be read twice, and a sound between two frames needs both.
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
    std::optional<double> Delay;  // none before it began
  };

  static void Add(const Voice& voice, Playing& playing, double time, int rate, std::span<float> pairs);

  std::vector<Voice> _voices;
  std::unordered_map<std::uint64_t, Playing> _playing;
};

}  // namespace qs
