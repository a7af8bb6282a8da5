#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace qs::script_rendering {

class BufferedFileStream;
class DeserializerAttributePack;
class MaterialsFactory;
struct TessalineFileContents;

// The start of a scene file. Offsets count from the start of the file.
struct TessalineHeader {
  float Version = 0;
  std::uint32_t SceneOffset = 0;
  std::uint32_t SceneSize = 0;
  std::uint32_t AssetOffset = 0;
  std::uint32_t AssetSize = 0;  // unreliable
  std::uint16_t ExporterMajorVer = 0;
  std::uint16_t ExporterMinorVer = 0;
  std::uint16_t ExporterBuildVer = 0;

  std::string ToString() const;
};

// Reads a scene file and gives its assets to the materials factory.
class TessalineDeserializer {
 public:
  // The contents get the hashes of the new materials.
  TessalineDeserializer(const std::string& path, MaterialsFactory& factory, TessalineFileContents& contents);

  // False if there is no such file or it is damaged. Assets that were read before the damage stay loaded.
  bool IsValid() const { return _isValid; }

  // Visits each node after all its children. Names are StringHashes, except that of the root, which comes last: its
  // name is the number at the start of the scene. Throws FormatException if the file is damaged.
  using NodeVisitor = std::function<void(std::uint32_t name, const DeserializerAttributePack& attributes)>;
  static void VisitNodes(BufferedFileStream& file, const NodeVisitor& visit);

 private:
  bool _isValid = false;
};

}  // namespace qs::script_rendering
