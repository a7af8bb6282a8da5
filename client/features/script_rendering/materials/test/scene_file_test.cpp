/*
 * Checks the reader of scene files against files that SceneFile writes in memory, and the buffered
 * stream beneath it. The tests of intact files fix the order in which nodes are visited and what
 * each one sees. The damage test overwrites single numbers at known offsets and expects a
 * FormatException for each. The stream tests cover seeking, both byte orders, the end of the data
 * and a limit on repeated reads.
 */
#include <gmock/gmock.h>

#include <cstring>
#include <sstream>

#include "base/exception.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/deserializer_attributes.h"
#include "client/features/script_rendering/materials/string_hash.h"
#include "client/features/script_rendering/materials/tessaline_deserializer.h"
#include "client/features/script_rendering/materials/testing/scene_file_writer.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Nodes and attributes are found in a file by these hashes, so a change of the function would make
// existing names unreadable.
static_assert(StringHash("") == 177573);
static_assert(StringHash("abc") == 2090069483);

BufferedFileStream InMemory(std::string bytes) {
  return BufferedFileStream(std::make_unique<std::istringstream>(std::move(bytes)));
}

// Overwrites a number of the file.
std::string With(std::string file, std::size_t offset, std::uint32_t value) {
  // Replaces four bytes by four, in the byte order of the machine, so everything behind them keeps
  // its offset.
  return file.replace(offset, sizeof(value), reinterpret_cast<const char*>(&value), sizeof(value));
}

// Reads the data of the nodes too, because a wrong offset or size in a File attribute doesn't
// concern the walk through the nodes.
void Read(std::string file) {
  auto stream = InMemory(std::move(file));
  TessalineDeserializer::VisitNodes(stream, [](std::uint32_t, const DeserializerAttributePack& node) {
    if (node.GetAttribute("File")) node.ReadFile();
  });
}

TEST(SceneFile, ShowsEachNodeAfterItsChildrenWithItsOwnAttributes) {
  SceneNode texture("Texture");
  texture.Number("Hash", 7).Flag("HasAlpha", true).File("pixels");
  SceneNode group("Group");
  group.Number("Hash", 5).Add(texture).Add(SceneNode("Font"));
  auto stream = InMemory(SceneFile({SceneNode("Scene").Add(group), SceneNode("Texture")}));

  std::vector<std::uint32_t> names;
  // The writer puts a node's attributes before its children, but the visitor is called after them.
  // The reader must therefore keep the attributes of each open node apart: Group still has its own
  // 5 after Texture's 7, and Scene has no Hash at all.
  TessalineDeserializer::VisitNodes(stream, [&](std::uint32_t name, const DeserializerAttributePack& node) {
    names.push_back(name);
    // Two nodes are called Texture, so the first is recognized by its position. The second has no
    // attributes to check.
    if (names.size() == 1) {
      EXPECT_EQ(node.Uint32("Hash"), 7u);
      EXPECT_TRUE(node.Bool("HasAlpha"));
      EXPECT_THAT(node.ReadFile(), ElementsAre('p', 'i', 'x', 'e', 'l', 's'));
    }
    if (name == StringHash("Group")) EXPECT_EQ(node.Uint32("Hash"), 5u);
    if (name == StringHash("Scene")) EXPECT_EQ(node.GetAttribute("Hash"), nullptr);
  });
  constexpr std::uint32_t kRoot = 1;  // the kind of the first tag, with which the scene starts
  EXPECT_THAT(names, ElementsAre(StringHash("Texture"), StringHash("Font"), StringHash("Group"), StringHash("Scene"),
                                 StringHash("Texture"), kRoot));
}

TEST(SceneFile, IgnoresIncompleteEntriesOfLists) {
  // Three bytes are too few for one 32-bit number.
  EXPECT_THAT((DeserializerAttribute{.RawData = {1, 0, 0}}.AsSequence()), IsEmpty());
  // The sides are stored as left, top, right and bottom, so 10, 20, 50, 30 becomes a rectangle of
  // width 40 and height 10. The last two numbers don't make a full group of four and are dropped.
  const float sides[] = {10, 20, 50, 30, 1, 2, 3, 4, 5, 6};
  DeserializerAttribute attribute;
  attribute.RawData.resize(sizeof(sides));
  std::memcpy(attribute.RawData.data(), sides, sizeof(sides));
  EXPECT_THAT(attribute.AsSequenceRects(), ElementsAre(Rectangle{10, 20, 40, 10}, Rectangle{1, 2, 2, 2}));
}

TEST(SceneFile, FailsWhenItIsDamaged) {
  // These offsets follow the layout that SceneFile writes and must change with it. The header
  // takes 34 bytes, and each tag has 16 bytes before its body: kind, length of the name at 4, size
  // of the body at 8, and name. The first attribute therefore starts at 50, and its body holds the
  // offset of the data at 16 and the size at 20.
  constexpr std::size_t kSceneOffset = 12, kSceneSize = 16, kFirstTag = 34, kFirstAttribute = kFirstTag + 16;
  const std::string file = SceneFile({SceneNode("Texture").File("pixels")});
  // The intact file must pass first, or the failures below would prove nothing.
  Read(file);

  SceneNode deep("Node");
  // Each round moves the chain out of the variable and wraps it in a new node, which gives 301
  // nested levels in the end.
  for (int i = 0; i < 300; ++i) deep = SceneNode("Node").Add(std::exchange(deep, SceneNode("")));
  const std::pair<const char*, std::string> damaged[] = {
      {"empty", ""},
      {"no scene file", "TSLM" + file.substr(4)},
      {"only a header", file.substr(0, 20)},
      {"cut off", file.substr(0, file.size() - 1)},
      {"a scene after the end", With(file, kSceneOffset, 0xFFFFFFF0)},
      {"a scene that is too long", With(file, kSceneSize, 0xFFFFFFFF)},
      {"a tag that is cut off", With(file, kSceneSize, 20)},
      {"a name of another length", With(file, kFirstTag + 4, 0)},
      {"a node of negative length", With(file, kFirstTag + 8, 0xFFFFFFF0)},
      {"an attribute longer than its node", With(file, kFirstAttribute + 8, 9)},
      {"data after the end", With(file, kFirstAttribute + 16, 100)},
      {"data that is too long", With(file, kFirstAttribute + 20, 0xFFFFFFFF)},
      {"too many levels", SceneFile({deep})},
  };
  for (const auto& [what, bytes] : damaged) EXPECT_THROW(Read(bytes), FormatException) << what;
}

TEST(BufferedFileStream, StopsReadingTheSameDataAgainAndAgain) {
  constexpr int kLength = 1 << 20;
  auto stream = InMemory(std::string(kLength, 'x'));
  const auto read = [&](int times) {
    for (int i = 0; i < times; ++i) stream.ReadBytes(kLength, 0);
  };
  // Eight reads of 1 MiB must pass and a hundred more must not, so the limit applies to the total
  // that is read, not to a single read.
  read(8);  // the assets of an intact file may share data
  EXPECT_THROW(read(100), FormatException);
}

TEST(BufferedFileStream, ReadsInAnyOrderAcrossItsBuffer) {
  constexpr std::size_t kLength = 3 << 20;
  std::string bytes(kLength, '\0');
  // 251 is a prime, so the pattern doesn't line up with a buffer whose size is a power of two, and
  // bytes from the wrong block would differ.
  for (std::size_t i = 0; i < kLength; ++i) bytes[i] = static_cast<char>(i % 251);
  auto stream = InMemory(bytes);
  // Ten bytes from 1'048'574 or 1'048'570 cross the 1 MiB mark at 1'048'576. The other offsets
  // force jumps back and forth.
  for (const std::int64_t offset : {1'048'574, 5, 2'500'000, 1'048'570, 0}) {
    const auto read = stream.ReadBytes(10, offset);
    EXPECT_TRUE(std::equal(read.begin(), read.end(), reinterpret_cast<const std::uint8_t*>(&bytes[offset]))) << offset;
  }
  const auto all = stream.ReadBytes(kLength, 0);
  EXPECT_TRUE(std::equal(all.begin(), all.end(), reinterpret_cast<const std::uint8_t*>(bytes.data())));
  EXPECT_FALSE(stream.DataRemaining());
  EXPECT_THROW(stream.ReadUint16(), FormatException);
  // Seeking back must work after a failed read at the end. Bytes 1 to 4 are then read with the low
  // byte first, and 5 to 8 with the high byte first.
  stream.Seek(1);
  EXPECT_EQ(stream.ReadUint32(), 0x04030201u);
  EXPECT_EQ(stream.ReadUint32BE(), 0x05060708u);
}

}  // namespace
}  // namespace qs::script_rendering
