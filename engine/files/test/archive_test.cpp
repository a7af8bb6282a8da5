/*
 * Tests packing and unpacking against each other: the writer builds archives in a temporary
 * folder, the extraction unpacks them, and the file class compares what arrived. Input that the
 * writer does not produce, such as links or damaged data, is put together from bytes or made by
 * changing a packed file. Beyond the round trip, the tests cover names that lead outside, progress
 * and cancellation, limits, and unpacking into a single file.
 */
#include "engine/files/archive.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/files/archive_writer.h"
#include "engine/files/local_files.h"
#include "engine/testing/device/temporary_folder.h"

namespace qs {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct ArchiveTest : testing::Test {
  TemporaryFolder Root;
  LocalFiles Files;
  // Built from Root, which must therefore be declared before it.
  const std::string Target = Root / "out";

  // A name that ends with "/" becomes a folder, and its content is ignored. Finish comes before
  // the return, so the tests get a complete archive.
  std::string Pack(const std::string& file, const std::vector<std::pair<std::string, std::string>>& entries) {
    ArchiveWriter writer(Root / file);
    for (const auto& [name, content] : entries) {
      name.ends_with("/") ? writer.AddFolder(name) : writer.Add(name, content);
    }
    writer.Finish();
    return Root / file;
  }
};

TEST_F(ArchiveTest, EveryKindUnpacksToWhatWasPacked) {
  const std::string large(300'000, 'x');
  for (const char* kind : {"a.zip", "a.tar", "a.tgz"}) {
    // "./" stands for the target folder itself and has to unpack without an error.
    const std::string archive =
        Pack(kind, {{"./", ""}, {"top.txt", "top"}, {"d/ünï.txt", large}, {"none", ""}, {"empty/", ""}});
    // The old content is longer than the new one, so leftovers would show if the file were
    // overwritten without being shortened.
    Files.Write(Target + "/top.txt", "something longer that was there");
    ExtractArchive(archive, Target);
    EXPECT_EQ(Files.Read(Target + "/top.txt"), "top") << kind;
    EXPECT_EQ(Files.Read(Target + "/d/ünï.txt"), large) << kind;
    EXPECT_EQ(Files.Size(Target + "/none"), 0) << kind;
    EXPECT_TRUE(Files.IsFolder(Target + "/empty")) << kind;
    EXPECT_EQ(ReadArchiveEntry(archive, "top.txt"), "top") << kind;
    EXPECT_EQ(ReadArchiveEntry(archive, "other"), std::nullopt) << kind;
    Files.Delete(Target);
  }
}

// Equal files must give equal archives, whose checksums a server announces.
TEST_F(ArchiveTest, HoldsNoTimeOfWriting) {
  // A gzip header has two bytes of signature, one for the method and one for flags, then four for
  // the time. Zero there means that no time is given.
  constexpr std::size_t kTimeInGzipHeader = 4;
  EXPECT_EQ(Files.Read(Pack("a.tgz", {{"file", "text"}})).substr(kTimeInGzipHeader, 4), std::string(4, '\0'));
}

TEST_F(ArchiveTest, RefusesEntriesThatReachOutside) {
  for (const char* kind : {"a.zip", "a.tgz"}) {
    // The names lead out in three ways: directly, after first going down into "d", and as an
    // absolute path.
    for (const char* name : {"../evil", "d/../../evil", "/tmp/quellstar-evil"}) {
      const std::string archive = Pack(kind, {{"good", "good"}, {name, "evil"}});
      try {
        ExtractArchive(archive, Target);
        ADD_FAILURE() << kind << " " << name;
      } catch (const ArchiveException& failure) {
        EXPECT_THAT(failure.Message(), HasSubstr(name));
      }
      // The target is "out" below the root, so "../evil" would arrive here.
      EXPECT_FALSE(Files.Exists(Root / "evil"));
      EXPECT_FALSE(Files.Exists("/tmp/quellstar-evil"));
    }
  }
}

// The archive holds a link to the outside, and a file whose path leads through that link.
TEST_F(ArchiveTest, RefusesLinks) {
  // Builds one tar header block of 512 bytes. Fields lie at fixed offsets and hold numbers as
  // octal text; the rest stays zero.
  const auto header = [](const std::string& name, char kind, const std::string& target) {
    std::string block(512, '\0');
    const auto put = [&](std::size_t at, const std::string& text) { block.replace(at, text.size(), text); };
    put(0, name);
    put(100, "0000644");
    put(124, "00000000000");
    put(136, "00000000000");
    // The checksum is defined over the block with its own field filled with spaces, so these must
    // be in place before the sum is taken.
    put(148, "        ");
    put(156, std::string(1, kind));
    put(157, target);
    unsigned sum = 0;
    for (const unsigned char each : block) sum += each;
    char digits[8];
    std::snprintf(digits, sizeof(digits), "%06o", sum);
    put(148, digits);
    return block;
  };
  // In a tar header '1' marks a hard link and '2' a symbolic link.
  for (const char kind : {'1', '2'}) {
    // Both sizes are 0, so the second header follows the first without data between them. Two zero
    // blocks of 512 bytes end the archive.
    Files.Write(Root / "link.tar",
                header("way", kind, Root.Path()) + header("way/evil", '0', "") + std::string(1024, '\0'));
    EXPECT_THROW(ExtractArchive(Root / "link.tar", Target), ArchiveException) << kind;
    EXPECT_FALSE(Files.Exists(Root / "evil"));
  }
}

TEST_F(ArchiveTest, TellsItsProgressAndCanBeCancelled) {
  // Compresses badly, so that the position in a tar.gz moves as well.
  std::string noise;
  // The fixed start value gives the same bytes in each run. The top eight bits are taken because
  // the low bits of such a generator repeat after few steps.
  for (unsigned at = 0, value = 1; at < 500'000; ++at)
    noise += static_cast<char>((value = value * 1664525 + 1013904223) >> 24);
  for (const char* kind : {"a.zip", "a.tgz"}) {
    const std::string archive = Pack(kind, {{"one", noise}, {"two", noise}});
    std::vector<float> shares;
    ExtractArchive(archive, Target, {.Progress = [&](float share) { shares.push_back(share); }});
    EXPECT_GT(shares.size(), 3u) << kind;
    EXPECT_TRUE(std::ranges::is_sorted(shares)) << kind;
    EXPECT_GT(shares.back(), 0.95f) << kind;
    EXPECT_LE(shares.back(), 1.0f) << kind;

    // Without this, files from the complete run above would be mistaken for leftovers of the
    // cancelled one.
    Files.Delete(Target);
    CancellationSource source;
    // Cancels from another thread, as an application would. The join makes sure that it has
    // happened before the callback returns, so the result does not depend on timing.
    const auto cancelElsewhere = [&](float) { std::thread([&] { source.Cancel(); }).join(); };
    EXPECT_THROW(ExtractArchive(archive, Target, {.Progress = cancelElsewhere, .Cancellation = source.Token()}),
                 OperationCancelledException);
    // ListFiles throws for a missing folder, so the target itself must exist even after the
    // cancellation.
    EXPECT_TRUE(Files.ListFiles(Target).empty()) << kind << " left a part of a file";
  }
}

TEST_F(ArchiveTest, LimitsWhatItUnpacks) {
  // The archive is smaller than 10,000 bytes while its content has 3,000,000, so the limit must
  // count unpacked bytes to take effect.
  const std::string bomb = Pack("bomb.zip", {{"zeros", std::string(3'000'000, '\0')}});
  EXPECT_LT(Files.Size(bomb), 10'000);
  EXPECT_THROW(ExtractArchive(bomb, Target, {.MaxBytes = 1'000'000}), ArchiveException);
  EXPECT_LE(Files.Size(Target), 1'000'000);
  // The entries are empty, so only their number, 3 against a limit of 2, can cause the failure.
  EXPECT_THROW(ExtractArchive(Pack("many.zip", {{"a", ""}, {"b", ""}, {"c", ""}}), Target, {.MaxEntries = 2}),
               ArchiveException);
}

TEST_F(ArchiveTest, DamageIsReportedWithTheFile) {
  const std::string archive = Pack("a.zip", {{"a.txt", std::string(100, 'a')}, {"b.txt", "b"}});
  const std::string whole = Files.Read(archive);
  std::string changed = whole;
  // A zip file begins with a local header of 30 bytes, then the name, the extra field and the
  // data. Both lengths have two bytes with the low one first, which is enough for values this
  // small. "a.txt" gives 5, so the byte changed below is at 30 + 5 + extraLength + 1, the second
  // byte of the data.
  const int nameLength = whole[26], extraLength = whole[28];
  changed[30 + nameLength + extraLength + 1] ^= 0x08;  // inside the first entry's data
  // The first third of the file lacks the directory that zip keeps at the end.
  const std::pair<const char*, std::string> cases[] = {
      {"cut", whole.substr(0, whole.size() / 3)}, {"changed", changed}, {"text", "no archive at all"}, {"empty", ""}};
  for (const auto& [name, content] : cases) {
    Files.Write(Root / name, content);
    try {
      ExtractArchive(Root / name, Target);
      ADD_FAILURE() << name;
    } catch (const IoException& failure) {
      EXPECT_THAT(failure.Message(), HasSubstr(Root / name));
    }
  }
  EXPECT_THROW(ExtractArchive(Root / "missing.zip", Target), IoException);
}

TEST_F(ArchiveTest, CanUnpackIntoOneFile) {
  // The archive holds a folder and two files. The folder must not get in the way, and the last
  // file must replace the longer "first" completely.
  ExtractArchive(Pack("a.zip", {{"d/", ""}, {"d/first", "first"}, {"last", "2"}}), Target + "/table.json",
                 {.IntoOneFile = true});
  EXPECT_EQ(Files.Read(Target + "/table.json"), "2");

  // A single gzip file, without tar.
  const unsigned char packed[] = {0x1f, 0x8b, 8, 0, 0,    0,    0,    0,    0, 3, 0xcb, 0x48, 0xcd,
                                  0xc9, 0xc9, 7, 0, 0x86, 0xa6, 0x10, 0x36, 5, 0, 0,    0};
  // The length is passed along because the data contains zero bytes, where a plain C string would
  // end.
  Files.Write(Root / "log.gz", {reinterpret_cast<const char*>(packed), sizeof(packed)});
  ExtractArchive(Root / "log.gz", Target + "/log.txt", {.IntoOneFile = true});
  EXPECT_EQ(Files.Read(Target + "/log.txt"), "hello");
}

TEST_F(ArchiveTest, CanWriteASingleCompressedFile) {
  // This ending makes the writer choose the raw format. It keeps no entry names, so the target's
  // name is given in full when unpacking.
  ArchiveWriter writer(Root / "log.json.gz");
  writer.Add("log.json", "hello");
  writer.Finish();
  ExtractArchive(Root / "log.json.gz", Target + "/log.json", {.IntoOneFile = true});
  EXPECT_EQ(Files.Read(Target + "/log.json"), "hello");
  EXPECT_LT(Files.Size(Root / "log.json.gz"), 100);  // a tar file is longer
}

}  // namespace
}  // namespace qs
