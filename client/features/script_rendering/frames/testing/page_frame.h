#pragma once

#include <array>
#include <charconv>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/math.h"

namespace qs::script_rendering {

// Writes frames as the page of a script game does.
//
//   PageFrame frame;
//   frame.AddSprite({.Hash = 5, .ElementId = 1, .X = 10, .Width = 100, .Height = 50});
//   const std::string message = frame.ToMessage("render");
//
// Header-only, because the sandbox does not link the tests' library.
class PageFrame {
 public:
  // The words that an extended command has at its end.
  struct Extension {
    std::uint32_t Version = 1;
    std::uint32_t Status = 2;
    std::uint32_t PreviousId = 0;

    bool operator==(const Extension&) const = default;
  };
  struct Mask {
    std::uint32_t RootId = 0;
    std::uint32_t Bank = 0;
    std::uint32_t Bits = 0;

    bool operator==(const Mask&) const = default;
  };
  struct Sprite {
    std::uint32_t Hash = 0;
    std::uint32_t ElementId = 0;
    float X = 0;
    float Y = 0;
    float Width = 0;
    float Height = 0;
    float Opacity = 1;
    std::optional<std::array<float, 4>> UVs{};  // left, top, right and bottom
    std::optional<std::uint32_t> Frame{};       // of an image sequence or a video
    std::optional<script_rendering::PageFrame::Mask> ClippedBy{};
    std::vector<float> Transforms{};  // the whole block, with its count and size
    std::optional<Extension> Extended{};

    bool operator==(const Sprite&) const = default;
  };
  struct Text {
    std::uint32_t ElementId = 0;
    std::vector<std::uint32_t> Hashes{};  // of the characters' textures
    float X = 0;
    float Y = 0;
    float Size = 10;  // each character is a square beside the one before, and shows its whole texture
    std::uint32_t Color = 0xFFFFFFFF;
    std::optional<script_rendering::PageFrame::Mask> ClippedBy{};
    std::vector<float> Transforms{};  // with the five floats behind the block
    std::optional<Extension> Extended{};

    bool operator==(const Text&) const = default;
  };

  void AddSprite(const Sprite& sprite) {
    auto floats = Header(sprite.X, sprite.Y, !sprite.Transforms.empty());
    Append(floats, {sprite.Width, sprite.Height, sprite.Opacity});
    if (sprite.UVs) floats.insert(floats.end(), sprite.UVs->begin(), sprite.UVs->end());
    if (sprite.Frame) Append(floats, {0, static_cast<float>(*sprite.Frame)});
    Append(floats, sprite.Transforms);
    Add({sprite.Extended ? 8192u : 4096u, sprite.Hash, AddFloats(floats), sprite.ElementId, sprite.UVs.has_value()});
    AddMaskReference(sprite.ClippedBy);
    Words.push_back(sprite.Frame.has_value());
    AddExtension(sprite.Extended);
  }

  void AddText(const Text& text) {
    auto floats = Header(text.X, text.Y, !text.Transforms.empty());
    constexpr float kCorners[][2] = {{0, 0}, {1, 0}, {0, 1}, {0, 1}, {1, 0}, {1, 1}};
    for (std::size_t i = 0; i < text.Hashes.size(); ++i) {
      for (const auto& [x, y] : kCorners) {
        Append(floats, {text.Size * (static_cast<float>(i) + x), text.Size * y});
      }
    }
    for (std::size_t i = 0; i < text.Hashes.size(); ++i) {
      for (const auto& [x, y] : kCorners) Append(floats, {x, y});
    }
    Append(floats, text.Transforms);
    Add({text.Extended ? 8193u : 4097u, AddFloats(floats), static_cast<std::uint32_t>(text.Hashes.size()),
         text.ElementId, 1, text.Color});
    Append(Words, text.Hashes);
    AddMaskReference(text.ClippedBy);
    AddExtension(text.Extended);
  }

  void AddRemoval(const std::vector<std::uint32_t>& elementIds) {
    Add({8194, static_cast<std::uint32_t>(elementIds.size())});
    Append(Words, elementIds);
  }

  // Gives a rectangular mask its place.
  void MoveMask(std::uint32_t rootId, std::uint32_t materialHash, const Rectangle& area) {
    auto floats = Header(0, 0, false);
    floats[14] = 0;
    const float left = area.X, top = area.Y, right = area.XMax(), bottom = area.YMax();
    const Vector2 corners[] = {{left, bottom},  {left, top}, {right, bottom},
                               {right, bottom}, {left, top}, {right, top}};
    for (const Vector2& each : corners) Append(floats, {each.X, each.Y, 0});
    Add({4098, rootId, materialHash, AddFloats(floats)});
  }

  // `volume` is in percent.
  void AddSound(std::uint32_t instanceId, std::uint32_t clipHash, std::uint32_t operation, std::uint32_t volume) {
    Add({4102, instanceId, clipHash, clipHash, operation, volume, 0});
  }

  // Any command: its type and its operands.
  void Add(const std::vector<std::uint32_t>& words) {
    ++Words.front();
    Append(Words, words);
  }

  // Returns where they start.
  std::uint32_t AddFloats(const std::vector<float>& floats) {
    const auto start = static_cast<std::uint32_t>(Floats.size());
    Append(Floats, floats);
    return start;
  }

  // "render" is a full frame, and "diff" has only the changes.
  std::string ToMessage(const std::string& command) const {
    std::string message = command;
    char digits[128];
    const auto append = [&](const std::to_chars_result& written) { message.append(",").append(digits, written.ptr); };
    const auto write = [&](std::size_t number) { append(std::to_chars(digits, digits + sizeof(digits), number)); };
    write(Words.size());
    write(Floats.size());
    for (const std::uint32_t each : Words) write(each);
    // As a page writes the numbers of a float array: with the digits of the equal double.
    for (const double each : Floats) {
      append(std::to_chars(digits, digits + sizeof(digits), each, std::chars_format::fixed));
    }
    return message;
  }

  std::vector<std::uint32_t> Words{0, 0};  // the first is the number of commands
  std::vector<float> Floats;

 private:
  // The numbers before the place, the rotation and the mark for transforms are the scale: 1.
  static std::vector<float> Header(float x, float y, bool hasTransforms) {
    return {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, y, 1, hasTransforms ? 3.0f : 1.0f};
  }

  template <class T>
  static void Append(std::vector<T>& list, const std::vector<T>& more) {
    list.insert(list.end(), more.begin(), more.end());
  }

  void AddMaskReference(const std::optional<Mask>& mask) {
    if (mask) {
      Append(Words, {0, mask->RootId, mask->Bank, mask->Bits});
    } else {
      Words.push_back(1);
    }
  }

  void AddExtension(const std::optional<Extension>& extension) {
    if (extension) Append(Words, {extension->Version, extension->Status, extension->PreviousId});
  }
};

}  // namespace qs::script_rendering
