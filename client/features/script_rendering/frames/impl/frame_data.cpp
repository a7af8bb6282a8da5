/*
 * Turns the two number runs of a frame into typed command lists and updates the draw order on the
 * way. Process starts the reader and calls ParseCommand once per command; the reader is shared
 * state, so each command has to consume exactly its own operands, or the next word is taken for a
 * command type. Sprite and text commands are borrowed from pools and go back in Clear, which has
 * to run between two frames because parsing only appends to the lists.
 */
#include "client/features/script_rendering/frames/impl/frame_data.h"

#include "base/exception.h"
#include "base/format.h"
#include "client/features/script_rendering/frames/impl/render_list.h"
#include "engine/log/engine_log.h"

namespace qs::script_rendering {
namespace {

// The values are the command words of the frame format, and the unnumbered ones count on from the
// one above: Sound is 4102, Remove 8194, Skeleton 8197. A new entry in the middle would shift
// those behind it, and Skeleton has to stay the largest for the range check in ParseCommand.
enum class RenderCommand : std::uint32_t {
  Sprite2D = 4096,
  Text2D,
  UpdateMask,
  PushMask,
  PopMask,
  SetCamera,
  Sound,
  Sprite2DEx = 8192,
  Text2DEx,
  Remove,
  UpdateMaskEx,
  TimeStamp,
  Skeleton,
};

constexpr int kPoolSize = 256;

// The last command goes first. So the next frame, which mostly has the same commands, takes them in the same order, and
// each finds lists that are long enough.
template <class T>
void ReturnTo(FactoryPool<T>& pool, std::vector<std::shared_ptr<T>>& commands) {
  // pop_back runs after the move, so it only drops an emptied pointer.
  for (; !commands.empty(); commands.pop_back()) {
    commands.back()->Reset();
    pool.Return(std::move(commands.back()));
  }
}

}  // namespace

FrameData::FrameData()
    : _spriteCommandPool(kPoolSize), _textCommandPool(kPoolSize, [](Text2dCommand& created) {
        created.CharacterTextureHashes.reserve(32);
        created.CharacterPositions.reserve(256);
        created.CharacterUVs.reserve(256);
      }) {}

bool FrameData::ContainsGraphicalData() const {
  return !Sprite2DCommands.empty() || !Text2DCommands.empty() || !UpdateMaskCommands.empty() ||
         !UpdateMaskExCommands.empty() || !RemoveElements.empty();
}

void FrameData::Process(std::span<const std::uint32_t> uints, std::span<const float> floats, RenderList& renderList) {
  // A full frame lists the order anew; a difference frame edits the order left by earlier frames.
  if (!Diff) renderList.Reset();
  _reader.Start(uints, floats);
  try {
    const std::uint32_t count = _reader.Word();
    // The reserved word is read only if commands follow, so a frame of the single word 0 is valid.
    if (count > 0) _reader.Word();  // reserved
    // The depth falls by 0.01 per command, whatever its kind: the command at index 250 gets -2.5.
    for (std::uint32_t i = 0; i < count; ++i) ParseCommand(static_cast<float>(i) / -100, renderList);
  } catch (const FormatException& fault) {
    WriteToEngineLog(LogKind::Error, fault.Message());
  }
}

void FrameData::ParseCommand(float depth, RenderList& renderList) {
  const std::uint32_t word = _reader.Word();
  const auto type = static_cast<RenderCommand>(word);
  // Words in the gap between the two groups, such as 5000, pass this check and end in the default
  // case.
  if (type < RenderCommand::Sprite2D || type > RenderCommand::Skeleton) {
    throw FormatException(Format("Unknown command type: {0}", static_cast<std::int32_t>(word)));
  }
  const bool isExtended = type >= RenderCommand::Sprite2DEx;
  // Only a difference frame with an extended command names its predecessor; otherwise the element
  // goes to the end. If Insert finds the predecessor unlisted, the order stays as it was, but the
  // command is still stored.
  const auto place = [&](std::uint32_t element, std::uint32_t previous, ObjectType objectType) {
    if (Diff && isExtended) {
      renderList.Insert(element, previous, objectType);
    } else {
      renderList.PushBack(element, objectType);
    }
  };
  switch (type) {
    case RenderCommand::Sprite2D:
    case RenderCommand::Sprite2DEx: {
      auto sprite = _spriteCommandPool.Retrieve();
      _reader.MakeSprite2dCommand(depth, isExtended, *sprite);
      // Has to come before the push_back, which moves the pointer away.
      place(sprite->ElementId, sprite->ExPreviousId, ObjectType::Sprite);
      Sprite2DCommands.push_back(std::move(sprite));
      break;
    }
    case RenderCommand::Text2D:
    case RenderCommand::Text2DEx: {
      auto text = _textCommandPool.Retrieve();
      _reader.MakeText2dCommand(depth, isExtended, *text);
      place(text->ElementId, text->ExTrackerLast, ObjectType::Text);
      Text2DCommands.push_back(std::move(text));
      break;
    }
    case RenderCommand::Skeleton: {
      // The reference holds only until the next emplace_back, so the skeleton is placed at once.
      const auto& skeleton = SkeletonCommands.emplace_back(_reader.MakeSkeletonCommand(depth));
      place(skeleton.ElementId, skeleton.InsertAfter, ObjectType::Skeleton);
      break;
    }
    case RenderCommand::UpdateMask:
      UpdateMaskCommands.push_back(_reader.MakeUpdateMaskCommand());
      break;
    case RenderCommand::UpdateMaskEx:
      UpdateMaskExCommands.push_back(_reader.MakeUpdateMaskExCommand());
      break;
    case RenderCommand::Sound:
      SoundCommands.push_back(_reader.MakeSoundCommand());
      break;
    case RenderCommand::Remove: {
      // The inner call reads the count, the outer one that many elements: the words 2, 7, 9 remove
      // 7 and 9.
      const auto elements = _reader.Words(_reader.Word());
      RemoveElements.insert(RemoveElements.end(), elements.begin(), elements.end());
      break;
    }
    case RenderCommand::PushMask:
    case RenderCommand::PopMask:
    case RenderCommand::SetCamera:
      // The operand still has to be consumed, or it would be read as the next command.
      _reader.Word();  // without effect in this client
      break;
    case RenderCommand::TimeStamp:
      break;
    default:
      break;  // reserved for commands without operands
  }
}

// Diff keeps its value here; the pipeline sets it before each Process.
void FrameData::Clear() {
  ReturnTo(_spriteCommandPool, Sprite2DCommands);
  ReturnTo(_textCommandPool, Text2DCommands);
  UpdateMaskCommands.clear();
  UpdateMaskExCommands.clear();
  SoundCommands.clear();
  SkeletonCommands.clear();
  RemoveElements.clear();
  UnloadAssetRequests.clear();
  LoadAssetRequests.clear();
}

}  // namespace qs::script_rendering
