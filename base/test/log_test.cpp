/*
 * Follows log messages from the Log calls through the shared Logger to its targets, checking the
 * level filter, the filling of patterns and the tags for level and source class. It also covers
 * the buffer of recent lines and the kit's own logger, whose messages enter the same path through
 * a target. The Logger lives as long as the process, so whatever a test adds or changes there must
 * be undone.
 */
#include "base/log/log.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "base/log/buffered_log_target.h"
#include "base/log/kit_log_stations.h"
#include "base/text.h"

namespace qs {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::MatchesRegex;

class Lines final : public ILogTarget {
 public:
  void Log(const std::string& message, LogLevel, const LogSource& source, std::int64_t) override {
    // Cuts through the first closing bracket, which ends the time. Without a bracket, npos + 1
    // wraps to 0 and the whole message stays.
    Written.push_back(message.substr(message.find(']') + 1));  // without the time
    // Kept only to compare addresses; it doesn't keep the source alive.
    Source = source.Instance();
  }
  std::vector<std::string> Written;
  const Object* Source = nullptr;
};

class LogTest : public testing::Test {
 protected:
  // Target is declared further down but is already set, since members are initialised before the
  // constructor body runs.
  LogTest() { Logger::Instance().AddLogTarget(Target); }
  ~LogTest() override {
    Logger::Instance().ClearLogTargets();
    // One test raises the level, which would otherwise silence those that follow.
    Logger::Instance().SetLogLevel(LogLevel::Debug);
  }

  std::shared_ptr<Lines> Target = std::make_shared<Lines>();
};

class IPurse {
 public:
  virtual ~IPurse() = default;
};
class Purse : public Object, public IPurse {
 public:
  // While this constructor runs, the object is still a Purse even if a RichPurse is being made, so
  // the tag says Purse.
  Purse() { Log::Info(this, "made"); }
};
class RichPurse : public Purse {};

TEST_F(LogTest, NamesTheExactClassThatWrites) {
  const auto purse = Make<RichPurse>();
  Log::Warn(purse, "full");
  EXPECT_EQ(Target->Source, purse.get());
  // IPurse is unrelated to Object, so the class name has to come from the dynamic type behind the
  // pointer.
  Log::Error(static_cast<IPurse*>(purse.get()), "empty");
  Log::LogWithLevel(LogLevel::Fatal, this, "gone");
  Log::LogWithLevel(LogLevel::None, nullptr, "odd");
  EXPECT_EQ(Target->Source, nullptr);
  EXPECT_THAT(Target->Written, ElementsAre("[I][Purse] made", "[W][RichPurse] full", "[E][RichPurse] empty",
                                           testing::MatchesRegex(".F..LogTest_.* gone"), "[None] odd"));
}

enum class Mood { Calm, Angry };

// A message without arguments is not treated as a pattern, so stray braces are harmless. A pattern
// that can't be filled, such as {9} with one argument, is logged as it stands, because logging
// must not throw.
TEST_F(LogTest, FillsPatternsOnlyWithValues) {
  Log::Info(nullptr, "{0} {");
  Log::Info(nullptr, "{0} {1:N0} {2} {3} {4}", "a", 1234, Mood::Angry, 'c', IoException("no"));
  Log::Info(nullptr, "{0} {9}", 1);
  // An exception pointer is written with its stack trace, an exception object with type and
  // message only.
  Log::Info(nullptr, "{0}", std::make_exception_ptr(IoException("lost")));
  ASSERT_EQ(Target->Written.size(), 4u);
  EXPECT_EQ(Target->Written[0], "[I] {0} {");
  EXPECT_EQ(Target->Written[1], "[I] a 1,234 Angry c IoException: no");
  EXPECT_EQ(Target->Written[2], "[I] {0} {9}");
  EXPECT_TRUE(Target->Written[3].starts_with("[I] IoException: lost\n  at"));
}

// Counts its conversions to text through a reference, so copies made on the way share the count.
struct Costly {
  int& Count;
  std::string ToString() const { return std::to_string(++Count); }
};

// Only the second call formats: the first is below the level, and the third finds no target.
TEST_F(LogTest, DropsWhatNobodyWantsUnformatted) {
  int formatted = 0;
  Logger::Instance().SetLogLevel(LogLevel::Error);
  Log::Warn(this, "{0}", Costly{formatted});
  Log::Error(nullptr, "{0}", Costly{formatted});
  Logger::Instance().ClearLogTargets();
  Log::Error(nullptr, "{0}", Costly{formatted});
  EXPECT_EQ(formatted, 1);
  EXPECT_THAT(Target->Written, ElementsAre("[E] 1"));
}

// Whole days are dropped: 25 hours show as 01:00:00.
TEST(LogTime, ShowsHoursAndMinutesOnlyWhereThereAreAny) {
  const std::pair<int, const char*> cases[] = {{0, "00"},          {5, "05"},          {65, "01:05"},
                                               {3600, "01:00:00"}, {3725, "01:02:05"}, {25 * 3600, "01:00:00"}};
  for (const auto& [seconds, text] : cases) EXPECT_EQ(CalculateElapsedTime(TimeSpan::FromSeconds(seconds)), text);
}

void Write(BufferedLogTarget& target, const std::string& line, LogLevel level = LogLevel::Info) {
  target.Log(line, level, nullptr, 0);
}

// Lines come back newest first. With the default capacity of 25, writing 1 to 30 leaves 30 down to
// 6.
TEST(BufferedLog, KeepsTheNewestLines) {
  BufferedLogTarget target(BufferedLogTarget::kDefaultCapacity);
  for (int i = 1; i <= 3; ++i) Write(target, std::to_string(i));
  EXPECT_THAT(target.FormattedBuffer(), ElementsAre("3", "2", "1"));
  for (int i = 4; i <= 30; ++i) Write(target, std::to_string(i));
  const auto lines = target.FormattedBuffer();
  ASSERT_EQ(lines.size(), 25u);
  EXPECT_EQ(lines.front(), "30");
  EXPECT_EQ(lines.back(), "6");
}

TEST(BufferedLog, CutsErrorsOnly) {
  BufferedLogTarget target(3);
  BufferedLogTarget::ErrorTruncationLength = 200;
  for (const LogLevel level : {LogLevel::Warn, LogLevel::Error, LogLevel::Fatal}) {
    Write(target, std::string(250, 'x'), level);
  }
  // The limit is static and thus shared by all buffers. It is put back before the lines are read,
  // so the length of 200 shows that errors are cut when written.
  BufferedLogTarget::ErrorTruncationLength = -1;
  std::vector<std::size_t> lengths;
  for (const auto& each : target.FormattedBuffer()) lengths.push_back(each.size());
  EXPECT_THAT(lengths, ElementsAre(250, 200, 250));
}

TEST(BufferedLog, ManyThreadsMayWrite) {
  const auto target = std::make_shared<BufferedLogTarget>(7);
  Logger::Instance().AddLogTarget(target);
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i) {
    threads.emplace_back([] {
      for (int line = 0; line < 200; ++line) Log::Info(nullptr, "line {0}", line);
    });
  }
  for (auto& each : threads) each.join();
  Logger::Instance().RemoveLogTarget(target);
  EXPECT_EQ(target->FormattedBuffer().size(), 7u);
  // Whichever thread writes last, its final line is number 199.
  EXPECT_THAT(target->FormattedBuffer().front(), EndsWith(" line 199"));
}

class NoSecrets final : public kit::ILogFilter {
  bool ShouldLog(const std::string& message) override { return message.find("secret") == std::string::npos; }
};

// Each enricher puts its text in front, so the one added last comes first. The kit's Info arrives
// as Debug and its Fatal as Error, and the original level survives only in the enriched text.
TEST_F(LogTest, TheKitsLogEndsHere) {
  kit::Logger logger;
  logger.AddTarget(std::make_shared<kit::KernwellLogTarget>());
  logger.AddFilter(std::make_shared<NoSecrets>());
  logger.AddEnricher(std::make_shared<kit::LogLevelLogEnricher>());
  logger.AddEnricher(std::make_shared<kit::TimeSinceLaunchLogEnricher>());
  logger.Write(LogLevel::Info, "a {0}");
  logger.Write(LogLevel::Warn, "a secret");
  logger.Write(LogLevel::Fatal, "b");
  ASSERT_EQ(Target->Written.size(), 2u);
  EXPECT_THAT(Target->Written[0], MatchesRegex(R"(\[D\]\[KernwellLogTarget\] \[..\]\[I\]a \{0\})"));
  EXPECT_THAT(Target->Written[1], MatchesRegex(R"(\[E\]\[KernwellLogTarget\] \[..\]\[F\]b)"));

  // The kit's static logger has no target yet, so this message is lost.
  kit::Log::Warn("nobody listens {0}", 1);
  kit::Log::LoggerInstance().AddTarget(std::make_shared<kit::KernwellLogTarget>());
  kit::Log::Warn("{0} left", 1);
  kit::Log::LoggerInstance().ClearTargets();
  EXPECT_EQ(Target->Written.back(), "[W][KernwellLogTarget] 1 left");
}

}  // namespace
}  // namespace qs
