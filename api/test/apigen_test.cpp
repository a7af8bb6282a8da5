/*
 * Runs the apigen executable on a small YAML schema and checks its exit status, its error text and
 * the client it writes. A test first calls Generate, which rewrites x.yaml and runs the tool
 * beside it, then calls Written to read the captured errors or a generated file. Runs within one
 * test share a folder, so Written must be called before the next Generate.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace qs::api {
namespace {

namespace fs = std::filesystem;

class ApigenTest : public testing::Test {
 protected:
  ApigenTest() { fs::create_directories(_folder); }
  ~ApigenTest() override { fs::remove_all(_folder); }

  // The member is written on line 6.
  bool Generate(const std::string& member, const std::string& paths = {}) const {
    std::ofstream(_folder / "x.yaml") << "info: {title: X}\ncomponents:\n  schemas:\n    A:\n      properties:\n"
                                      << "        a: " << member << "\n"
                                      << paths;
    // The tool is expected next to the test binary, whatever the working directory is.
    const fs::path apigen = fs::read_symlink("/proc/self/exe").replace_filename("apigen");
    std::ostringstream command;
    // Streaming a path puts it in quotes, so blanks in the folder name survive the shell. The
    // schema is passed by its bare name, which is why messages start with "x.yaml:". The
    // redirection empties the errors file on each run.
    command << "cd " << _folder << " && " << apigen << " x.yaml . x.d 2> errors";
    return std::system(command.str().c_str()) == 0;
  }

  std::string Written(const char* name) const {
    std::ostringstream text;
    text << std::ifstream(_folder / name).rdbuf();
    return text.str();
  }

 private:
  // The process id keeps test processes that run at the same time out of each other's folder.
  const fs::path _folder = fs::temp_directory_path() / ("apigen_test_" + std::to_string(::getpid()));
};

TEST_F(ApigenTest, RefusesASlipAndSaysWhere) {
  const std::pair<const char*, const char*> cases[] = {
      {"{type: integer, format: long}", "there is no format long of integer"},
      {"{type: string, x-secrett: true}", "there is no key x-secrett"},
      {"{ref: A}", "there is no key ref"},
      {"{type: string, x-leave-out-unreadable: true}", "only a list can leave out an item"},
      {"{type: array}", "expected items"},
      {"{type: array, items: {type: text}}", "there is no type text"},
      {"{$ref: B}", "there is no schema B in x.yaml"},
  };
  for (const auto& [member, message] : cases) {
    EXPECT_FALSE(Generate(member)) << member;
    // The whole text is compared, so a second message after the first would fail the test too.
    EXPECT_EQ(Written("errors"), "x.yaml:6: " + std::string(message) + "\n");
  }
}

TEST_F(ApigenTest, RefusesAnAliasThatLeadsBackToItself) {
  for (const char* aliases : {"    B: {$ref: B}\n", "    B: {type: array, items: {$ref: B}}\n",
                              "    B: {type: object, additionalProperties: {$ref: C}}\n    C: {$ref: B}\n"}) {
    EXPECT_FALSE(Generate("{$ref: B}", aliases)) << aliases;
    EXPECT_EQ(Written("errors"), "x.yaml:7: B is made of itself; only a record can be\n");
  }
  // Using one alias twice is no circle. The line break inside the member adds a second property,
  // b, to A.
  EXPECT_TRUE(Generate("{$ref: B}\n        b: {$ref: B}", "    B: {type: string}\n")) << Written("errors");
}

TEST_F(ApigenTest, TakesTheAnswerOfAnySuccess) {
  // Make answers 201 with a schema, so its task carries an A. Drop answers 204 without content, so
  // its task is empty, and the schema of its 404 answer must not count.
  ASSERT_TRUE(Generate("{}", R"(paths:
  /a:
    post: {operationId: Make, responses: {201: {content: {application/json: {schema: {$ref: A}}}}}}
    delete: {operationId: Drop, responses: {204: {}, 404: {content: {application/json: {schema: {$ref: A}}}}}}
)")) << Written("errors");
  const std::string client = Written("client.h");
  EXPECT_NE(client.find("::qs::Task<std::shared_ptr<const ::qs::api::x::A>> Make("), std::string::npos);
  EXPECT_NE(client.find("::qs::Task<> Drop("), std::string::npos);
}

}  // namespace
}  // namespace qs::api
