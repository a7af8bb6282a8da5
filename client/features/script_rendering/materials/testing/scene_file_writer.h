/*
 * Builds scene files for tests from a tree of nodes. The chained calls collect attributes and
 * children in memory, and nothing is laid out before SceneFile runs. It writes each node
 * recursively into two strings, the tags of the scene and the data of the assets, and then puts a
 * header with the offsets and sizes of both in front. Numbers are copied as they lie in memory, so
 * the files have the byte order of the machine.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/features/script_rendering/materials/string_hash.h"
#include "engine/math.h"

namespace qs::script_rendering {

// A node of a scene file: named attributes and child nodes.
//
//   SceneNode("Texture").Number("Hash", 7).Number("Width", 64)...
class SceneNode {
 public:
  explicit SceneNode(std::string_view name) : _name(StringHash(name)) {}

  SceneNode& Number(std::string_view name, std::uint32_t value) { return Bytes(name, BytesOf(value)); }
  SceneNode& Flag(std::string_view name, bool value) { return Bytes(name, BytesOf(value)); }
  SceneNode& Bytes(std::string_view name, std::string value) {
    // An attribute is appended even if the name exists already, so a test can also write
    // duplicates.
    _attributes.push_back({StringHash(name), std::move(value), false});
    return *this;
  }
  // Data that is stored apart from the nodes.
  SceneNode& File(std::string data) {
    _attributes.push_back({StringHash("File"), std::move(data), true});
    return *this;
  }
  // The child is taken by value, so later changes to the caller's node don't reach the tree.
  SceneNode& Add(SceneNode child) {
    _children.push_back(std::move(child));
    return *this;
  }

  // The assets of script games, each with the hash by which the game draws or plays it. A texture has four bytes a
  // pixel: red, green, blue and alpha.
  static SceneNode Texture(std::uint32_t hash, std::uint32_t width, std::uint32_t height, std::string pixels,
                           bool hasAlpha = true) {
    SceneNode node("Texture");
    // Stored, scaled and source size are the same, so the texture is neither scaled nor padded.
    // The number of pixels isn't checked against them.
    for (const char* each : {"Width", "ScaledWidth", "SourceWidth"}) node.Number(each, width);
    for (const char* each : {"Height", "ScaledHeight", "SourceHeight"}) node.Number(each, height);
    node.Flag("HasAlpha", hasAlpha).Flag("Compression", false).Flag("IsSubRegion", false);
    node.Number("Hash", hash).File(std::move(pixels));
    return node;
  }
  // Each frame is a texture's hash and the part of that texture.
  static SceneNode ImageSequence(std::uint32_t hash, const std::vector<std::pair<std::uint32_t, Rectangle>>& frames) {
    std::string textures, parts;
    for (const auto& [texture, part] : frames) {
      textures += BytesOf(texture);
      // The far sides are stored instead of the size: a part at 10, 20 that is 40 wide and 10 high
      // becomes 10, 20, 50, 30. Both lists have the same order, so an index finds the texture and
      // its part.
      for (const float side : {part.X, part.Y, part.XMax(), part.YMax()}) parts += BytesOf(side);
    }
    SceneNode node("ImageSequence");
    node.Number("Hash", hash).Number("Frames", static_cast<std::uint32_t>(frames.size()));
    node.Bytes("Sequence", std::move(textures)).Bytes("SequenceRects", std::move(parts));
    return node;
  }
  static SceneNode Sound(std::uint32_t hash, std::string encoded) {
    SceneNode node("AudioClip");
    // The sound lies within the node itself, unlike the data of textures and videos, which goes to
    // the assets.
    node.Number("Format", 0).Number("Hash", hash).Bytes("Waveform", std::move(encoded));
    return node;
  }
  static SceneNode Video(std::uint32_t hash, std::uint32_t width, std::uint32_t height, std::uint32_t frameRate,
                         std::string encoded) {
    SceneNode node("VideoTexture");
    node.Number("ScaledWidth", width).Number("ScaledHeight", height).Number("ScaledFramerate", frameRate);
    node.Number("Hash", hash).File(std::move(encoded));
    return node;
  }

 private:
  friend std::string SceneFile(const std::vector<SceneNode>& nodes);

  template <class T>
  static std::string BytesOf(T value) {
    return {reinterpret_cast<const char*>(&value), sizeof(value)};
  }

  // The size counts the body alone, without the 16 bytes before it. An attribute with a 32-bit
  // number has size 4 and takes 20 bytes.
  static std::string Tag(std::int32_t kind, std::uint32_t name, const std::string& body) {
    constexpr std::int32_t kNameLength = sizeof(name);
    return BytesOf(kind) + BytesOf(kNameLength) + BytesOf(static_cast<std::int32_t>(body.size())) + BytesOf(name) +
           body;
  }

  // Adds the data of this node and its children to the assets, which are shared by the whole file,
  // and returns the node's tag.
  std::string Write(std::string& assets) const {
    std::string body;
    for (const Attribute& each : _attributes) {
      std::string value = each.Value;
      if (each.IsFile) {
        // The offset is the length of the assets so far, so it must be taken before the data is
        // appended. It counts from the start of the assets, not of the file: after 4 bytes of
        // other data, "pixels" gets offset 4 and size 6.
        value = BytesOf(static_cast<std::uint32_t>(assets.size())) + BytesOf(static_cast<std::uint32_t>(value.size()));
        assets += each.Value;
      }
      // Kind 2 marks an attribute and kind 1 a node, which is how a reader tells them apart within
      // one body.
      body += Tag(2, each.Name, value);
    }
    for (const SceneNode& each : _children) body += each.Write(assets);
    return Tag(1, _name, body);
  }

  struct Attribute {
    std::uint32_t Name;
    std::string Value;
    bool IsFile;
  };

  std::uint32_t _name;
  std::vector<Attribute> _attributes;
  std::vector<SceneNode> _children;
};

// The bytes of a scene file, as a script game's server offers it:
//   files.Write("main.tessaline", SceneFile({SceneNode::Texture(7, 1, 1, "\xFF\x80\x00\xFF")}));
inline std::string SceneFile(const std::vector<SceneNode>& nodes) {
  std::string scene, assets;
  // All nodes are written first, because the header needs the final sizes of both parts.
  for (const SceneNode& each : nodes) scene += each.Write(assets);
  const auto number = [](std::size_t value) { return SceneNode::BytesOf(static_cast<std::uint32_t>(value)); };
  // The sum of what is written below: 4 bytes of signature, six values of 4 bytes, and 6 bytes for
  // the exporter's version. It must change with them, since both offsets in the header build on
  // it.
  constexpr std::size_t kHeaderSize = 34;
  const std::string version = SceneNode::BytesOf(1.0f), exporterVersion(6, '\0');
  return "TSLN" + number(0) + version + number(kHeaderSize) + number(scene.size()) +
         number(kHeaderSize + scene.size()) + number(assets.size()) + exporterVersion + scene + assets;
}

}  // namespace qs::script_rendering
