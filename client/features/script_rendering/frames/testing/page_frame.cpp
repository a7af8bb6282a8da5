/*
 * Builds the text of a frame message from two flat lists, one of command words and one of floats.
 * A command that needs geometry first stores its floats, and the index where they start becomes
 * one of its operands. Mask, flag and extension words follow their command directly, so the order
 * of the calls within each function is the format itself. ToMessage then writes both lengths
 * before both lists.
 */
#include "client/features/script_rendering/frames/testing/page_frame.h"

#include <charconv>

namespace qs::script_rendering {
namespace {

// The numbers before the place, the rotation and the mark for transforms are the scale: 1.
std::vector<float> Header(float x, float y, bool hasTransforms) {
  // Sixteen floats, with x and y at index 12 and 13. The last is the mark: 3 if a transform block
  // ends the floats, otherwise 1.
  return {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, y, 1, hasTransforms ? 3.0f : 1.0f};
}

template <class T>
void Append(std::vector<T>& list, const std::vector<T>& more) {
  list.insert(list.end(), more.begin(), more.end());
}

}  // namespace

void PageFrame::AddSprite(const Sprite& sprite) {
  auto floats = Header(sprite.X, sprite.Y, !sprite.Transforms.empty());
  Append(floats, {sprite.Width, sprite.Height, sprite.Opacity});
  // Optional parts shift what follows: the frame number is at index 24 with UVs and at 20 without.
  // The flags among the words tell which parts are there.
  if (sprite.UVs) floats.insert(floats.end(), sprite.UVs->begin(), sprite.UVs->end());
  if (sprite.Frame) Append(floats, {0, static_cast<float>(*sprite.Frame)});
  Append(floats, sprite.Transforms);
  // The type is the only sign that AddExtension puts three more words at the end.
  Add({sprite.Extended ? 8192u : 4096u, sprite.Hash, AddFloats(floats), sprite.ElementId, sprite.UVs.has_value()});
  AddMask(sprite.ClippedBy);
  Words.push_back(sprite.Frame.has_value());
  AddExtension(sprite.Extended);
}

void PageFrame::AddText(const Text& text) {
  auto floats = Header(text.X, text.Y, !text.Transforms.empty());
  // Each character is a square of 10 beside the one before, and shows its whole texture.
  constexpr float kCorners[][2] = {{0, 0}, {1, 0}, {0, 1}, {0, 1}, {1, 0}, {1, 1}};
  for (std::size_t i = 0; i < text.Hashes.size(); ++i) {
    for (const auto& [x, y] : kCorners) Append(floats, {10 * (static_cast<float>(i) + x), 10 * y});
  }
  // The texture coordinates follow the corners of all characters. With 12 floats for each
  // character's corners, those of two characters start at index 16 + 24 = 40.
  for (std::size_t i = 0; i < text.Hashes.size(); ++i) {
    for (const auto& [x, y] : kCorners) Append(floats, {x, y});
  }
  Append(floats, text.Transforms);
  Add({text.Extended ? 8193u : 4097u, AddFloats(floats), static_cast<std::uint32_t>(text.Hashes.size()), text.ElementId,
       1, text.Color});
  Append(Words, text.Hashes);
  AddMask(text.ClippedBy);
  AddExtension(text.Extended);
}

void PageFrame::AddRemoval(std::initializer_list<std::uint32_t> elementIds) {
  Add({8194, static_cast<std::uint32_t>(elementIds.size())});
  Append(Words, {elementIds});
}

void PageFrame::AddSound(std::uint32_t instanceId, std::uint32_t clipHash, std::uint32_t operation,
                         std::uint32_t volume) {
  Add({4102, instanceId, clipHash, clipHash, operation, volume, 0});
}

void PageFrame::Add(std::initializer_list<std::uint32_t> words) {
  // The first word counts commands, not words, so operands that are appended later must bypass
  // this function.
  ++Words.front();
  Append(Words, {words});
}

std::uint32_t PageFrame::AddFloats(const std::vector<float>& floats) {
  const auto start = static_cast<std::uint32_t>(Floats.size());
  Append(Floats, floats);
  return start;
}

void PageFrame::AddMask(const std::optional<Mask>& mask) {
  if (mask) {
    // The mark is 0 if the three words of a mask follow, and 1 if there is none.
    Append(Words, {0, mask->RootId, mask->Bank, mask->Bits});
  } else {
    Words.push_back(1);
  }
}

void PageFrame::AddExtension(const std::optional<Extension>& extension) {
  if (extension) Append(Words, {extension->Version, extension->Status, extension->PreviousId});
}

std::string PageFrame::ToMessage(const std::string& command) const {
  std::string message = command;
  char digits[128];
  const auto append = [&](const std::to_chars_result& written) { message.append(",").append(digits, written.ptr); };
  const auto write = [&](std::size_t number) { append(std::to_chars(digits, digits + sizeof(digits), number)); };
  // A frame without commands gives "render,2,0,0,0": two words, no floats, and the two initial
  // zeros.
  write(Words.size());
  write(Floats.size());
  for (const std::uint32_t each : Words) write(each);
  // As a page writes the numbers of a float array: with the digits of the equal double.
  for (const double each : Floats) {
    // Fixed notation is needed because the frame converters read a number with an exponent as 0.
    append(std::to_chars(digits, digits + sizeof(digits), each, std::chars_format::fixed));
  }
  return message;
}

}  // namespace qs::script_rendering
