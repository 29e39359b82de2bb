# Tells each failure of the tests once: a mistake in a scene fails every test that plays it, and some of them in other ways too.
/^\[xUnit\.net / || /^ *$/ { next }
/^  Failed / { part = ""; name[++count] = $2; sub(/^  Failed /, "", $0); sub(/ \[[^[]*\]$/, "", $0); title[count] = $0; next }
/^  Error Message:$/ { part = "message"; next }
/^  Stack Trace:$/ { part = "stack"; next }
/^[^ ]+! +- Failed: / || /^  Standard (Output|Error) Messages:$/ { part = "" }
part == "message" { sub(/([A-Za-z]+\.)+[A-Za-z]+ : /, ""); message[count] = message[count] $0 "\n" }
part == "stack" && / in .*:line [0-9]+$/ && !/ in \/_\/|\/Fixtures\// { stack[count] = stack[count] $0 "\n" }

END {
  # A way that fails may follow from a mistake in its scene, which stands nearer to the end. What failed in two ways comes
  # last: if one of them is known by then, the other follows from it.
  for (turn = 1; turn <= 3; turn++)
    for (i = 1; i <= count; i++)
      if (turn == (is_double(i) ? 3 : message[i] ~ /\.proof\(/ ? 1 : 2)) tell(i)
  if (more) print "\n" more " more failed by the same."
}

function is_double(i) { return message[i] ~ /\n---- / }

function tell(i,    lines, last, line, key, news, is_known) {
  last = split(message[i], lines, "\n") - 1
  for (line = 1; line <= last; line++) {
    key = lines[line]
    sub(/^[- ]+/, "", key)
    # How things stood differs with the speed of the machine that was played.
    if (key ~ /\.proof\(/) sub(/ \([^)]*\)$/, "", key)
    # "Expected: True" may mean something else in another test.
    if (message[i] ~ /^ *Assert\./ && !is_double(i)) key = name[i] message[i]
    if (key in told && told[key] != i) is_known = 1
    else news = news lines[line] "\n"
    told[key] = i
  }
  if (news == "" || is_double(i) && is_known) { more++; return }
  # What names its file needs no stack.
  printf "\n%s\n%s%s", title[i], news, news ~ /^ *[^ ]+\.[a-z]+(\([0-9]+\))?: / ? "" : stack[i]
}
