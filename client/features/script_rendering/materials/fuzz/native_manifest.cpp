/*
 * Fuzzes the loading of materials from a JSON manifest. The input is the manifest alone, while the
 * file that its offsets point into stays the same. The mutator starts from a valid manifest, so
 * that changes reach the code behind the parser.
 */
#include <sstream>

#include "base/json.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/fuzz/loaded_materials.h"

using namespace qs;
using namespace qs::script_rendering;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  WithMaterialsFactory([&](MaterialsFactory& factory, TessalineFileContents& contents) {
    // Parsing inside the callback lets WithMaterialsFactory catch an Exception that it throws.
    const Json manifest = Json::Parse({reinterpret_cast<const char*>(data), size});
    // The example's ranges fit into these 100 bytes: the texture ends at 3 + 16 = 19 and the sound
    // at 50.
    BufferedFileStream file(std::make_unique<std::istringstream>(std::string(100, 'x')));
    factory.LoadMaterialsFromManifest(file, manifest, &contents, "games/fuzzed");
  });
  return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize, unsigned) {
  static const std::string example = R"({"catalog": {
    "textures": {"entry": [{"Width": 2, "Height": 2, "ScaledWidth": 2, "ScaledHeight": 2, "SourceWidth": 2,
      "SourceHeight": 2, "HasAlpha": true, "Compression": false, "CompressionFormat": 0, "Hash": 1,
      "IsSubRegion": false, "fileOffset": 3, "encodedSize": 16}]},
    "videos": {"entry": [{"ScaledWidth": 6, "ScaledHeight": 7, "ScaledFramerate": 60, "Hash": 2, "fileOffset": 0,
      "encodedSize": 3}]},
    "audio": {"entry": [{"Format": 1, "Hash": 3, "fileOffset": 0, "encodedSize": 50}]},
    "imagesequence": {"entry": [{"Hash": 4, "Frames": 1, "Sequence": [1],
      "SequenceRects": [{"left": 10, "top": 20, "right": 50, "bottom": 30}]}]},
    "skeletons": {"entry": [{"Hash": 5, "Resources": {"skel": "a", "atlas": "b"}}]}}})";
  return MutateFrom(example, data, size, maxSize);
}
