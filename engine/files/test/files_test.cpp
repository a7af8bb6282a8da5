/*
 * Tests path joining and LocalFiles against real files in a temporary folder. PathTest covers the
 * pure joining function, while the FilesTest cases share a fixture that supplies the folder and
 * the LocalFiles under test. Most cases write through that object and read the result back through
 * it. The last two concern Replace: one kills a writing process at varied moments, the other lets
 * three threads write the same file, and both then expect one complete content.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <istream>
#include <thread>

#include "engine/files/archive_writer.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "engine/testing/device/temporary_folder.h"

namespace qs {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// GoogleTest builds a new fixture for each test, so every test works with its own Root.
struct FilesTest : testing::Test {
  TemporaryFolder Root;
  LocalFiles Files;

  // Cuts off the root and the slash after it, so that expectations do not depend on where the
  // folder lies: below /tmp/r, the path /tmp/r/x/y.bin becomes x/y.bin.
  std::vector<std::string> Names(const std::vector<FileInfo>& files) {
    std::vector<std::string> names;
    for (const FileInfo& each : files) names.push_back(each.Path.substr(Root.Path().size() + 1));
    return names;
  }
};

TEST(PathTest, AForeignPartStaysBelowItsRoot) {
  EXPECT_EQ(PathBelow("/cache", "a/b.txt"), "/cache/a/b.txt");
  EXPECT_EQ(PathBelow("/cache", "a/../b.txt"), "/cache/b.txt");
  EXPECT_EQ(PathBelow("/cache", "./"), "/cache");
  // Two dots step up only when they are a whole segment; here they merely begin a name.
  EXPECT_EQ(PathBelow("/cache", "..b"), "/cache/..b");
  // The third part enters one folder but leaves two, so it ends above the root although it starts
  // below it. Absolute parts are refused as well.
  for (const std::string part : {"..", "../b", "a/../../b", "/b", "//b"}) {
    EXPECT_THROW(PathBelow("/cache", part), IoException) << part;
  }
  // The explicit length keeps the null byte and the five characters after it; without it the view
  // would end after "a", a valid name.
  EXPECT_THROW(PathBelow("/cache", std::string_view("a\0/../..", 8)), IoException);
}

TEST_F(FilesTest, WritesMakeFoldersAndReplaceWhatWasThere) {
  const std::string file = Root / "x/y/z.bin";
  Files.Write(file, "a longer content");
  // Shorter than the first content, so leftover bytes would show, and with a null byte inside, so
  // that a read stopping there would show too.
  Files.Write(file, std::string_view("a\0b", 3));
  EXPECT_EQ(Files.Read(file), std::string("a\0b", 3));
  Files.Append(file, "c");
  EXPECT_EQ(Files.Size(file), 4);
  Files.Replace(file, "new");
  EXPECT_EQ(Files.Read(file), "new");
  // Exactly one entry is expected, so a helper file left behind by the writes would fail here.
  EXPECT_THAT(Names(Files.ListFiles(Root / "x/y")), ElementsAre("x/y/z.bin"));

  // Opening keeps the content and starts at its first byte: writing "N" over "new" gives "New".
  const auto stream = Files.Open(file);
  *stream << "N";
  // The stream is still open during the next read, so its buffer has to reach the file first.
  stream->flush();
  EXPECT_EQ(Files.Read(file), "New");
}

TEST_F(FilesTest, FailuresNameTheFile) {
  const std::string missing = Root / "missing.txt";
  try {
    Files.Read(missing);
    FAIL();
  } catch (const FileNotFoundException& failure) {
    EXPECT_THAT(failure.Message(), HasSubstr(missing));
  }
  // A plain file cannot be a parent folder, which makes the write to file/below fail.
  Files.Write(Root / "file", "");
  for (const auto& fail : std::vector<std::function<void()>>{
           [&] { Files.Write(Root / "file/below", ""); },
           [&] { Files.Copy(missing, Root / "copy", true); },
           [&] { Files.Move(missing, Root / "moved"); },
           [&] { Files.ListFiles(Root / "nowhere"); },
           [&] { Files.OpenToRead(missing); },
           [&] { Files.Info(missing); },
           [&] { Files.Read("http://server/file"); },
       }) {
    EXPECT_THROW(fail(), IoException);
  }
  // Deleting what does not exist counts as done, unlike the operations above.
  EXPECT_NO_THROW(Files.Delete(missing));
}

TEST_F(FilesTest, CopiesMovesListsAndDeletes) {
  Files.Write(Root / "a.cache", "123");
  Files.Write(Root / "deep/er/b.cache", "4567");
  Files.Write(Root / "deep/c.txt", "8");

  EXPECT_THROW(Files.Copy(Root / "a.cache", Root / "deep/c.txt", false), IoException);
  Files.Copy(Root / "a.cache", Root / "deep/c.txt", true);
  EXPECT_EQ(Files.Read(Root / "deep/c.txt"), "123");
  // Move takes no overwrite flag and is expected to replace the existing target.
  Files.Move(Root / "a.cache", Root / "deep/c.txt");
  EXPECT_FALSE(Files.Exists(Root / "a.cache"));

  Files.Write(Root / "z.cache", "");
  EXPECT_THAT(Names(Files.ListFiles(Root.Path(), "*.cache")), ElementsAre("z.cache"));
  // The question mark stands for one character, and the pattern is matched against the name alone,
  // not against deep/er/.
  EXPECT_THAT(Names(Files.ListFiles(Root.Path(), "?.cache", IFiles::Depth::Recursive)),
              ElementsAre("deep/er/b.cache", "z.cache"));
  EXPECT_THAT(Files.ListFolders(Root.Path()), ElementsAre(Root / "deep"));
  // A folder's size is the sum over all files below it: 3 bytes in c.txt and 4 in er/b.cache.
  EXPECT_EQ(Files.Size(Root / "deep"), 7);

  Files.Delete(Root / "deep");
  EXPECT_FALSE(Files.Exists(Root / "deep"));
  EXPECT_GT(Files.Space(Root / "not/there/yet").Usable, 0);
  EXPECT_LT((DateTime::UtcNow() - Files.Info(Root / "z.cache").LastWrite).TotalMinutes(), 1);
}

TEST_F(FilesTest, TextsAreReadByTheirByteOrderMark) {
  using namespace std::string_literals;
  // Without a mark the bytes are taken as UTF-8. The emoji is the surrogate pair D83D DE00 in both
  // byte orders, and half a pair becomes the replacement character EF BF BD. The s suffix keeps
  // the null bytes inside the literals.
  const std::pair<std::string, std::string> cases[] = {
      {"pl\xC3\xA4in", "pläin"},
      {"\xEF\xBB\xBFmarked", "marked"},
      {"\xFF\xFEh\0\xE4\0\x3D\xD8\0\xDE"s, "hä😀"},
      {"\xFE\xFF\0h\0\xE4\xD8\x3D\xDE\0"s, "hä😀"},
      {"\xFF\xFE\x3D\xD8"s, "\xEF\xBF\xBD"},
      {"", ""},
  };
  for (const auto& [bytes, text] : cases) {
    Files.Write(Root / "text", bytes);
    EXPECT_EQ(Files.ReadText(Root / "text"), text);
  }
}

TEST_F(FilesTest, PackagedPathsAreReadWhereTheyLie) {
  ArchiveWriter package(Root / "base one.zip");
  package.Add("assets/config.json", "{}");
  package.Finish();

  // The space in the archive's name has to be written as %20 here; the part after the exclamation
  // mark is the path inside the archive.
  const std::string address = "jar:file://" + Root.Path() + "/base%20one.zip!/assets/";
  EXPECT_EQ(Files.ReadText(address + "config.json"), "{}");
  EXPECT_TRUE(Files.IsFile(address + "config.json"));
  EXPECT_FALSE(Files.IsFile(address + "other.json"));
  EXPECT_THROW(Files.Read(address + "other.json"), FileNotFoundException);
  // Without the jar prefix the address means the archive itself, and a zip file with entries
  // starts with PK.
  EXPECT_EQ(Files.Read("file://" + Root.Path() + "/base%20one.zip").substr(0, 2), "PK");
}

// Whenever the process is killed, the file holds one of the two contents in full.
TEST_F(FilesTest, AKilledWriterLeavesAWholeFile) {
  const std::string file = Root / "state";
  // Different letters and lengths make both a mixed and a shortened file recognisable.
  const std::string contents[] = {std::string(300'000, 'a'), std::string(200'000, 'b')};
  // The file must exist before the first kill, which may come before the child has finished a
  // single Replace.
  Files.Replace(file, contents[0]);
  for (int round = 0; round < 10; ++round) {
    const pid_t child = fork();
    if (child == 0) {
      for (int turn = 0;; ++turn) Files.Replace(file, contents[turn % 2]);
    }
    // The delay grows from 1000 to 7300 microseconds, so that the kills hit different points of a
    // write.
    std::this_thread::sleep_for(std::chrono::microseconds(1000 + 700 * round));
    kill(child, SIGKILL);
    // Waits until the child is gone, so that it cannot write during the read.
    waitpid(child, nullptr, 0);
    const std::string found = Files.Read(file);
    EXPECT_TRUE(found == contents[0] || found == contents[1]) << found.size();
  }
}

TEST_F(FilesTest, WritersOfOneFileDoNotMixTheirContents) {
  const std::string file = Root / "shared";
  std::vector<std::thread> writers;
  for (const char letter : {'a', 'b', 'c'}) {
    // The letter is captured by value because the loop variable changes while the threads run.
    writers.emplace_back([&, letter] {
      // The length depends on the letter, 10,097 for 'a' and 10,098 for 'b', so the first
      // character of the file tells what the whole must be.
      for (int turn = 0; turn < 20; ++turn) Files.Replace(file, std::string(10'000 + letter, letter));
    });
  }
  for (auto& each : writers) each.join();
  const std::string found = Files.Read(file);
  EXPECT_EQ(found, std::string(10'000 + found[0], found[0]));
}

}  // namespace
}  // namespace qs
