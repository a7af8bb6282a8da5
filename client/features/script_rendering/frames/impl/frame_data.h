#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/frames/impl/command_reader.h"
#include "client/features/script_rendering/objects/factory_pool.h"

namespace qs::script_rendering {

class RenderList;

// The commands of the frame that is being applied, each kind in the order of the frame.
class FrameData {
 public:
  FrameData();

  std::vector<std::shared_ptr<Sprite2dCommand>> Sprite2DCommands;
  std::vector<std::shared_ptr<Text2dCommand>> Text2DCommands;
  std::vector<UpdateMaskCommand> UpdateMaskCommands;
  std::vector<UpdateMaskExCommand> UpdateMaskExCommands;
  std::vector<SoundCommand> SoundCommands;
  std::vector<SkeletonCommand> SkeletonCommands;
  std::vector<std::uint32_t> RemoveElements;
  // Scene files.
  std::vector<std::string> UnloadAssetRequests;
  std::vector<std::string> LoadAssetRequests;
  bool Diff = false;

  // Sounds alone do not count.
  bool ContainsGraphicalData() const;

  // Parses a frame and updates the draw order. At a command that is unknown or malformed it logs an error and stops;
  // the commands before that one stay.
  void Process(std::span<const std::uint32_t> uints, std::span<const float> floats, RenderList& renderList);
  void Clear();

 private:
  void ParseCommand(float depth, RenderList& renderList);

  CommandReader _reader;
  FactoryPool<Sprite2dCommand> _spriteCommandPool;
  FactoryPool<Text2dCommand> _textCommandPool;
};

}  // namespace qs::script_rendering
