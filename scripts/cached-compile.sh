#!/usr/bin/env bash
# cached-compile.sh CHECKOUT COMPILER ARGUMENTS…: compiles through ccache, so that all checkouts share their results.
set -euo pipefail
checkout=$1
shift

if [[ " $* " != *" -emit-pch "* ]]; then
    # ccache needs the sloppiness for a precompiled header, and doesn't make that header's path relative itself.
    CCACHE_BASEDIR=$checkout CCACHE_DEPEND=1 CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 \
        CCACHE_SLOPPINESS=pch_defines,time_macros exec ccache "${@/#"$PWD"\//}"
fi

# A precompiled header holds its checkout's path. ccache is told to know it by the headers that went into it instead.
"$@"
while [[ $1 != -MF ]]; do shift; done
headers=$2
while [[ $1 != -o ]]; do shift; done
# They stand in a rule for make, which has a backslash before a space within a name.
sed 's/\\$//; s/\\ /\a/g; s/\\#/#/g; s/\$\$/$/g' "$headers" | tr ' \a' '\n ' | grep -vE 'cmake_pch|^$' |
    tr '\n' '\0' | xargs -0 cat | sha256sum >"$2.sum"
