#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "client/features/script_rendering/frames/commands.h"

namespace qs::script_rendering {

// Reads the commands of one frame.
//
// A command is a run of words, and some words say where its floats start. Each read throws FormatException if it would
// leave the frame. It also throws once the commands have read more floats than the frame has: they never share floats,
// and a small frame whose commands did could make them fill the memory.
//
// The depth is that of the command's place in the frame. An extended command has three more words.
class CommandReader {
 public:
  void Start(std::span<const std::uint32_t> words, std::span<const float> floats);

  std::uint32_t Word() { return Words(1).front(); }
  std::span<const std::uint32_t> Words(std::uint32_t count);

  void MakeSprite2dCommand(float depth, bool isExtended, Sprite2dCommand& assignTo);
  void MakeText2dCommand(float depth, bool isExtended, Text2dCommand& assignTo);
  UpdateMaskCommand MakeUpdateMaskCommand();
  UpdateMaskExCommand MakeUpdateMaskExCommand();
  SoundCommand MakeSoundCommand();
  SkeletonCommand MakeSkeletonCommand(float depth);

 private:
  std::span<const float> Floats(std::uint64_t start, std::uint64_t count);
  MaskInfo ReadMaskInfo();
  // Returns whether there is a list.
  bool ReadTransforms(std::uint64_t start, float depth, bool hasSizeAndScale, TransformCommand& assignTo);

  std::span<const std::uint32_t> _wordsLeft;
  std::span<const float> _floats;
  std::size_t _floatsLeft = 0;
  std::vector<std::uint32_t> _textures;  // of one text
};

}  // namespace qs::script_rendering
