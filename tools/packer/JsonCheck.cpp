/*
 * Judges whether a text is JSON without building anything from it. The letters are checked first,
 * then a recursive descent walks the text with one shared position that only moves forward.
 * Whatever is wrong is thrown as a byte offset with a few words, which ends the check, so a text
 * yields one mistake at most. The catch at the end turns the offset into a line.
 */
#include "packer/JsonCheck.h"

#include <simdjson.h>

#include <algorithm>

namespace packer {
namespace {

struct Fault {
    std::size_t at;
    std::string problem;
};

// Stands for the end of the text, so that callers can compare what follows without checking the
// bounds first.
constexpr char kEnd = '\0';

bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

/// Takes digits from the front; false if there are none.
bool TakeDigits(std::string_view& word)
{
    const auto end = std::ranges::find_if_not(word, &IsDigit);
    const auto count = static_cast<std::size_t>(end - word.begin());
    word.remove_prefix(count);
    return count > 0;
}

// A leading zero is taken alone: "-0.5e+3" is used up piece by piece and passes, while "01" leaves
// "1" over and "1." lacks its digits.
bool IsNumber(std::string_view word)
{
    if (word.starts_with('-')) word.remove_prefix(1);
    if (word.starts_with('0'))
        word.remove_prefix(1);
    else if (!TakeDigits(word))
        return false;
    if (word.starts_with('.')) {
        word.remove_prefix(1);
        if (!TakeDigits(word)) return false;
    }
    if (word.starts_with('e') || word.starts_with('E')) {
        word.remove_prefix(1);
        if (word.starts_with('+') || word.starts_with('-')) word.remove_prefix(1);
        if (!TakeDigits(word)) return false;
    }
    return word.empty();
}

/// Walks through a text once and throws a `Fault` where it is none of JSON.
class Walk {
public:
    explicit Walk(std::string_view text) : text(text) {}

    void Document()
    {
        if (Next() == kEnd) throw Fault{0, "is empty"};
        Value(0);
        Next();
        if (at < text.size()) throw Fault{at, "goes on behind its end"};
    }

private:
    /// What follows, past all blanks.
    char Next()
    {
        at = std::min(text.find_first_not_of(" \t\r\n", at), text.size());
        return at < text.size() ? text[at] : kEnd;
    }
    void Take() { taken = at++; }

    void Value(int depth)
    {
        // Each level is a call on the stack, so the depth needs a bound. A value within 200 lists
        // still passes, one within 201 doesn't.
        constexpr int kDeepest = 200;
        if (depth > kDeepest) throw Fault{at, "is nested too deeply"};
        const char first = Next();
        if (first == '{' || first == '[')
            List(first == '{' ? '}' : ']', depth);
        else if (first == '"')
            Text();
        else
            Word();
    }

    void List(char end, int depth)
    {
        Take();
        // An empty list can end only here. Behind a comma a value must come, so "[1,]" gets to
        // `Word`, which finds nothing and blames the comma.
        if (Next() == end) return Take();
        while (true) {
            if (end == '}') Name();
            Value(depth + 1);
            const char next = Next();
            if (next == end) return Take();
            if (next != ',') throw Fault{taken, fmt::format("lacks a comma or \"{}\" here", end)};
            Take();
        }
    }

    void Name()
    {
        if (Next() != '"') throw Fault{taken, text[taken] == ',' ? "has a comma too many" : "lacks a name here"};
        Text();
        if (Next() != ':') throw Fault{taken, "lacks a colon here"};
        Take();
    }

    void Text()
    {
        const std::size_t start = at;
        for (Take(); at < text.size() && text[at] != '"'; Take()) {
            // A bare line break stops the search, and the fault goes to the opening quote. Without
            // the cast, bytes from 0x80 up could be negative and count as control letters.
            if (static_cast<unsigned char>(text[at]) < 0x20) break;
            // Leaves `at` on the letter behind the backslash, which the loop then takes; so an
            // escaped quote doesn't end the text.
            if (text[at] == '\\') Escape();
        }
        if (at == text.size() || text[at] != '"') throw Fault{start, "has a text without an end here"};
        Take();
    }

    void Escape()
    {
        Take();
        const char kind = at < text.size() ? text[at] : kEnd;
        const auto digits = text.substr(std::min(at + 1, text.size()), 4);
        const bool isGood =
            kind == 'u' ? digits.size() == 4 &&
                              std::ranges::all_of(digits, [](unsigned char digit) { return std::isxdigit(digit); })
                        : std::string_view("\"\\/bfnrt").find(kind) != std::string_view::npos;
        if (!isGood) throw Fault{at, "has a backslash that stands for nothing here"};
    }

    void Word()
    {
        const std::size_t end = std::min(text.find_first_of(" \t\r\n,:]}[{\"", at), text.size());
        const std::string_view word = text.substr(at, end - at);
        if (word.empty()) throw Fault{taken, text[taken] == ',' ? "has a comma too many" : "lacks a value here"};
        if (word != "true" && word != "false" && word != "null" && !IsNumber(word))
            throw Fault{at, fmt::format("has \"{}\" where a value belongs", word)};
        taken = end - 1;
        at = end;
    }

    std::string_view text;
    std::size_t at = 0;
    std::size_t taken = 0;  ///< the last letter that belongs to something
};

void CheckLetters(std::string_view text)
{
    if (simdjson::validate_utf8(text)) return;
    std::size_t line = 0;
    for (std::size_t end = 0; end != std::string_view::npos; line = end + 1) {
        end = text.find('\n', line);
        // A line break is never part of a longer UTF-8 letter, so each line can be checked alone.
        if (!simdjson::validate_utf8(text.substr(line, end - line))) throw Fault{line, "has letters that are no UTF-8"};
    }
}

}  // namespace

bool CheckJson(const std::string& file, std::string_view text, Mistakes& mistakes)
{
    try {
        CheckLetters(text);
        Walk(text).Document();
        return true;
    } catch (const Fault& fault) {
        const auto line = 1 + std::ranges::count(text.substr(0, fault.at), '\n');
        mistakes.Add(file, static_cast<int>(line), fault.problem);
        return false;
    }
}

}  // namespace packer
