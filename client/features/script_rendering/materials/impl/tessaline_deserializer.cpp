/*
 * Reads a binary scene file: a header, then a tree of nodes made of nested tags. VisitNodes checks
 * the header's bounds and walks the tree, giving each node's name and attributes to a visitor once
 * its children are done. The deserializer's visitor passes them on to the materials factory.
 * Damage anywhere in the tree ends the walk with an exception, which the constructor turns into a
 * warning.
 */
#include "client/features/script_rendering/materials/tessaline_deserializer.h"

#include "base/format.h"
#include "base/log/log.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/deserializer_attributes.h"
#include "client/features/script_rendering/materials/impl/bytes.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

constexpr int kNodeTag = 1;         // all other tags are attributes
constexpr int kTagIdLength = 4;     // of the name's hash
constexpr int kMaxNodeDepth = 256;  // each level takes stack

TessalineHeader ReadHeader(BufferedFileStream& file) {
  file.Seek(0);
  if (file.Length() < 4 || file.ReadUint32() != FourCCToUint32("TSLN")) {
    throw FormatException("Failed to parse tessaline header");
  }
  // Bytes 4 to 7 are skipped. The reads below follow the order of the fields in the file and must
  // not be rearranged.
  file.Seek(8);
  TessalineHeader header;
  header.Version = file.ReadFloat();
  header.SceneOffset = file.ReadUint32();
  header.SceneSize = file.ReadUint32();
  header.AssetOffset = file.ReadUint32();
  header.AssetSize = file.ReadUint32();
  header.ExporterMajorVer = file.ReadUint16();
  header.ExporterMinorVer = file.ReadUint16();
  header.ExporterBuildVer = file.ReadUint16();
  return header;
}

class NodeWalk {
 public:
  NodeWalk(BufferedFileStream& file, const TessalineHeader& header, const TessalineDeserializer::NodeVisitor& visit)
      : _file(file), _header(header), _visit(visit) {}

  // The node's tags are in the file from `offset` to `end`.
  void Process(std::uint32_t name, std::int64_t offset, std::int64_t end, int depth) {
    // The root has depth 0, so 256 levels below it are accepted and the next one throws.
    if (depth > kMaxNodeDepth) throw FormatException("The scene's nodes are nested too deep.");
    DeserializerAttributePack attributes(_file, _header.AssetOffset);
    while (offset < end) {
      // Needed on each turn, because a child node processed in the previous turn has moved the
      // shared file position.
      _file.Seek(offset);
      const std::int32_t tag = _file.ReadInt32();
      const std::int32_t idLength = _file.ReadInt32();
      const std::int32_t length = _file.ReadInt32();
      const std::uint32_t tagName = _file.ReadUint32();
      const std::int64_t body = _file.Position();
      // If the tag's own 16 bytes already pass the end, end - body is negative and even a length
      // of 0 is refused. A child therefore cannot reach beyond its parent.
      if (idLength != kTagIdLength || length < 0 || length > end - body) {
        throw FormatException(Format("The scene has an invalid tag at {0}.", offset));
      }
      // A tag at 100 with length 20 has its body from 116 to 136, and 136 is both the end of a
      // child node and the start of the next tag.
      offset = body + length;
      if (tag == kNodeTag) {
        Process(tagName, body, offset, depth + 1);
      } else {
        attributes.AddAttribute({tagName, _file.ReadBytes(length)});
      }
    }
    // Runs after the loop, so children are visited before their parent, and the parent's
    // attributes are complete.
    _visit(name, attributes);
  }

 private:
  BufferedFileStream& _file;
  const TessalineHeader& _header;
  const TessalineDeserializer::NodeVisitor& _visit;
};

}  // namespace

std::string TessalineHeader::ToString() const {
  return Format(
      "version: {0} sceneOffset: {1} sceneSize: {2} assetOffset: {3} assetSize: {4} exporterMajorVer: {5} "
      "exporterMinorVer: {6} exporterBuildVer:{7}",
      Version, SceneOffset, SceneSize, AssetOffset, AssetSize, ExporterMajorVer, ExporterMinorVer, ExporterBuildVer);
}

TessalineDeserializer::TessalineDeserializer(const std::string& path, MaterialsFactory& factory,
                                             TessalineFileContents& contents) {
  // A missing file is skipped without a warning and is not marked as valid.
  if (!Platform::Get<IFiles>().IsFile(path)) return;
  try {
    BufferedFileStream file(path);
    VisitNodes(file, [&](std::uint32_t name, const DeserializerAttributePack& attributes) {
      factory.LoadMaterialFromNode(name, attributes, &contents, path);
    });
    // Reached only if the whole walk succeeded. After a failure, nodes visited earlier have
    // already gone to the factory, so the contents may be partly filled.
    _isValid = true;
  } catch (const Exception& failure) {
    Log::Warn(this, "{0}: {1}", FileNameOf(path), failure.Message());
  }
}

void TessalineDeserializer::VisitNodes(BufferedFileStream& file, const NodeVisitor& visit) {
  const TessalineHeader header = ReadHeader(file);
  Log::Debug(nullptr, "Reading a scene file: {0}", header);
  // Added in 64 bits, because in 32 bits an offset of 0xFFFFFFF0 and a size of 0x20 would wrap to
  // 0x10 and pass the check.
  const std::int64_t end = std::int64_t{header.SceneOffset} + header.SceneSize;
  if (end > file.Length()) throw FormatException("The scene ends after the file.");
  file.Seek(header.SceneOffset);
  // An empty scene has no bytes to take a name from. Its root is still visited, with the name 0
  // and no attributes.
  const std::uint32_t rootName = header.SceneSize > 0 ? file.ReadUint32() : 0;
  NodeWalk(file, header, visit).Process(rootName, header.SceneOffset, end, 0);
}

}  // namespace qs::script_rendering
