#pragma once

#include <array>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

namespace qs::script_rendering {

// Writes frames as the page of a script game does.
//
//   PageFrame frame;
//   frame.AddSprite({.Hash = 5, .ElementId = 1, .X = 10, .Width = 100, .Height = 50});
//   const std::string message = frame.ToMessage("render");
class PageFrame {
 public:
  // The words that an extended command has at its end.
  struct Extension {
    std::uint32_t Version = 1;
    std::uint32_t Status = 2;
    std::uint32_t PreviousId = 0;
  };
  struct Mask {
    std::uint32_t RootId = 0;
    std::uint32_t Bank = 0;
    std::uint32_t Bits = 0;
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
  };
  struct Text {
    std::uint32_t ElementId = 0;
    std::vector<std::uint32_t> Hashes{};  // of the characters' textures
    float X = 0;
    float Y = 0;
    std::uint32_t Color = 0xFFFFFFFF;
    std::optional<script_rendering::PageFrame::Mask> ClippedBy{};
    std::vector<float> Transforms{};  // with the five floats behind the block
    std::optional<Extension> Extended{};
  };

  void AddSprite(const Sprite& sprite);
  void AddText(const Text& text);
  void AddRemoval(std::initializer_list<std::uint32_t> elementIds);
  // `volume` is in percent.
  void AddSound(std::uint32_t instanceId, std::uint32_t clipHash, std::uint32_t operation, std::uint32_t volume);
  // Any command: its type and its operands.
  void Add(std::initializer_list<std::uint32_t> words);
  // Returns where they start.
  std::uint32_t AddFloats(const std::vector<float>& floats);

  // "render" is a full frame, and "diff" has only the changes.
  std::string ToMessage(const std::string& command) const;

  std::vector<std::uint32_t> Words{0, 0};  // the first is the number of commands
  std::vector<float> Floats;

 private:
  void AddMask(const std::optional<Mask>& mask);
  void AddExtension(const std::optional<Extension>& extension);
};

}  // namespace qs::script_rendering
