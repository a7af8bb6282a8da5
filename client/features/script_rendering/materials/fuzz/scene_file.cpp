/*
 * Fuzzes the loading of scene files from the container down to the materials. VisitNodes() splits
 * the input into nodes, and each goes straight to the factory, which picks the kind of material by
 * the node's name. The mutator's example is built once and kept for later calls.
 */
#include <sstream>

#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/fuzz/loaded_materials.h"
#include "client/features/script_rendering/materials/tessaline_deserializer.h"
#include "client/features/script_rendering/materials/testing/scene_file_writer.h"

using namespace qs;
using namespace qs::script_rendering;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  WithMaterialsFactory([&](MaterialsFactory& factory, TessalineFileContents& contents) {
    BufferedFileStream file(std::make_unique<std::istringstream>(std::string(data, data + size)));
    TessalineDeserializer::VisitNodes(file, [&](std::uint32_t name, const DeserializerAttributePack& node) {
      factory.LoadMaterialFromNode(name, node, &contents, "games/fuzzed");
    });
  });
  return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize, unsigned) {
  // Has a node for each kind of material that LoadMaterialFromNode() stores. The sound stands
  // beside the scene node and the others inside it, so mutations start from nested nodes and from
  // top-level ones.
  static const std::string example = [] {
    SceneNode skeleton("SkeletonAnimation");
    skeleton.Number("Hash", 5).Bytes("Resources", R"({"skel": "a", "atlas": "b"})");
    SceneNode scene("Scene");
    scene.Add(SceneNode::Texture(1, 2, 2, std::string(16, 'x'))).Add(SceneNode::ImageSequence(2, {{1, {0, 0, 1, 1}}}));
    scene.Add(SceneNode::Video(3, 8, 8, 15, "video")).Add(skeleton);
    return SceneFile({scene, SceneNode::Sound(4, FakeSoundDecoder::Encode({.Channels = 2}, {1, 2, 3, 4}))});
  }();
  return MutateFrom(example, data, size, maxSize);
}
